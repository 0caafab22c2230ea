import { PASSED } from '@contract/codes'
import type { UserMedia, UserMediaItem } from '@contract/records/media'
import type { UserProfile } from '@contract/records/otherUser'
import { SystemConfig } from '@/core/systemConfig'
import { Held } from '@/core/held'
import { afterOtherWindow } from '@/core/otherWindow'
import { Net } from '../net'
import { UserModel } from './userModel'

export type OwnProfile = Omit<UserProfile, 'user_media'>

const isApproved = (item?: UserMediaItem) => item?.status === PASSED

const media = new Held<UserMedia>(Net.getUserMedia)

const profile = new Held<OwnProfile>(async () => {
  const { user_media, ...own } = await Net.getUserProfile()
  if (user_media && !media.value) media.take(user_media)
  return own
})

/** The extended profile and the media of the signed-in user: one copy for every page that shows or changes them. */
export const UserProfileData = {
  profile,
  media,

  /** Adds an uploaded picture or voice, as the first of its list. */
  add(list: 'picture' | 'voice', item: UserMediaItem): void {
    media.change((own) => ({ ...own, [list]: [item, ...own[list].filter(({ id }) => id !== item.id)] }))
    media.renew() // The review may have ended before the server's reply arrived.
  },

  /** How much of the profile is filled in, in percent. With more than six pictures, this can exceed 100. */
  getCompletionNumber(): number {
    if (!profile.value) return 0
    const { height, work, weight, emotional_state, live, income, education, intro, tag } = profile.value
    const filled = [
      UserModel.userInfo?.original_avatar !== SystemConfig.getDefaultAvatar,
      UserModel.userInfo?.city,
      isApproved(media.value?.voice[0]),
      height,
      work,
      weight,
      emotional_state,
      live,
      income,
      education,
      intro,
      tag,
    ].filter(Boolean)
    const pictures = media.value?.picture.filter(isApproved) ?? []
    return 5 * (2 + filled.length + pictures.length)
  },
}

// Fetched immediately, not when a page opens next: the user may be looking at them.
afterOtherWindow(() => {
  profile.renew()
  media.renew()
})
