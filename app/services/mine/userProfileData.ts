import type { UserMedia, UserMediaItem } from '@contract/records/media'
import type { UserProfile } from '@contract/records/otherUser'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { SystemConfig } from '@/core/systemConfig'
import { Net } from '../net'
import { UserModel } from './userModel'

type Profile = Omit<UserProfile, 'user_media'>

/** The lists of the own media by the kind that uploads name. */
const LISTS = { 1: 'picture', 2: 'home_video', 3: 'voice', 4: 'cover_video' } as const

const isApproved = (item?: UserMediaItem) => item?.status === 2

/** The extended profile and the media of the signed-in user: one copy for every page that shows or changes them. */
class UserProfileDataStore {
  profile: Profile | null = null
  media: UserMedia | null = null

  constructor() {
    makeAutoObservable(this, { profile: observableRef, media: observableRef }, { autoBind: true })
  }

  async getProfile(): Promise<Profile> {
    if (this.profile && this.media) return this.profile
    const { user_media, ...profile } = await Net.getUserProfile()
    this.media = user_media
    return (this.profile = profile)
  }

  async getMedia(): Promise<UserMedia> {
    return (this.media ??= await Net.getUserMedia())
  }

  /** Changes fields of the held profile after the server has taken the change. */
  changeProfile(fields: Partial<Profile>): void {
    if (this.profile) this.profile = { ...this.profile, ...fields }
  }

  /** An upload was taken: 1 picture, 2 video of the page, 3 voice, 4 cover video. */
  add(kind: keyof typeof LISTS, item: UserMediaItem): void {
    const list = LISTS[kind]
    if (this.media) this.media = { ...this.media, [list]: [item, ...this.media[list]] }
  }

  /** Takes a picture out of the album, by its position. */
  remove(index: number): void {
    if (this.media) this.media = { ...this.media, picture: this.media.picture.toSpliced(index, 1) }
  }

  /** The media have changed on the server. */
  forgetMedia(): void {
    this.media = null
  }

  /** How much of the profile is filled in, in percent. More than six pictures go beyond 100. */
  getCompletionNumber(): number {
    const { profile, media } = this
    if (!profile) return 0
    const { height, work, weight, emotional_state, live, income, education, intro, tag } = profile
    const filled = [
      UserModel.userInfo?.original_avatar !== SystemConfig.getDefaultAvatar,
      UserModel.userInfo?.city,
      isApproved(media?.voice[0]),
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
    const pictures = media?.picture.filter(isApproved) ?? []
    return 5 * (2 + filled.length + pictures.length)
  }

  clear(): void {
    this.profile = null
    this.media = null
  }
}

export const UserProfileData = new UserProfileDataStore()

atLogout(UserProfileData.clear)
