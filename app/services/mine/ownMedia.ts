import { MediaCategory, REVIEWING } from '@contract/codes'
import { untilLoaded } from '@/core/untilLoaded'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { surely } from '../surely'
import { AuthenticationData } from '../verify/authenticationData'
import { OwnUploads, type Place } from './ownUpload'
import { UserModel } from './userModel'
import { UserProfileData } from './userProfileData'

/** The upload of a new avatar. */
export const newAvatar = new OwnUploads({
  place: 'avatar',
  kind: 'PIC',
  scene: 'USER_AVATAR',
  async add(address) {
    await Net.setAvatar({ person_pic: address })
    UserModel.change({ original_avatar: address })
    void untilLoaded(Net.getUserInfo) // The avatar may have been refused before the server's reply arrived.
    AuthenticationData.renew()
    Toast.show('上传成功')
  },
  has: async (address) => (await Net.getUserInfo()).original_avatar === address,
})

/** The record of a new upload, which has yet to be reviewed: a picture of the album or a voice introduction. */
const entry = (category: MediaCategory, id: number, resource: string, cover_resource: unknown) => ({
  id,
  category,
  resource,
  cover_resource,
  status: REVIEWING,
  reason: null,
})

export const newPictures = new OwnUploads({
  place: 'album',
  kind: 'PIC',
  scene: 'USER_PIC',
  async add(link) {
    const { id } = await Net.addUserPic({ link })
    UserProfileData.add('picture', entry(MediaCategory.PICTURE, id, link, ''))
    Toast.show('上传成功')
  },
  has: async (address) =>
    (await UserProfileData.media.ask()).picture.some(({ resource }) => resource === address),
})

export const voiceIntroduction: Place = {
  place: 'introduction',
  kind: 'VOICE',
  scene: 'USER_VOICE',
  async add(link, duration) {
    const { id } = await Net.addUserVoice({ link, duration })
    UserProfileData.add('voice', entry(MediaCategory.VOICE, id, link, duration))
    Toast.show('上传成功')
  },
  has: async (address) =>
    (await UserProfileData.media.ask()).voice.some(({ resource }) => resource === address),
}

/** Takes a picture out of the album. */
export async function removePicture(id: number): Promise<void> {
  await surely(
    () => Net.deleteMedia({ id: String(id) }),
    async () => (await UserProfileData.media.ask()).picture.every((item) => item.id !== id),
  )
  UserProfileData.media.change((media) => ({
    ...media,
    picture: media.picture.filter((item) => item.id !== id),
  }))
}
