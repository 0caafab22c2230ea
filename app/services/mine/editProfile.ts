import { Net } from '../net'
import { surely } from '../surely'
import { UserModel } from './userModel'
import { type OwnProfile, UserProfileData } from './userProfileData'

/** The fields that belong to the user's record (`UserInfo`). All others belong to the extended profile. */
interface OwnFields {
  nickname: string
  birthday: string
  hide_city: number
}

export type ProfileKey = keyof OwnFields | keyof OwnProfile

const isOwnField = (key: ProfileKey): key is keyof OwnFields =>
  key === 'nickname' || key === 'birthday' || key === 'hide_city'

/** The value of a field; null if it is not loaded. */
export const profileValue = (key: ProfileKey): string | number | null =>
  (isOwnField(key) ? UserModel.userInfo?.[key] : UserProfileData.profile.value?.[key]) ?? null

/** Changes one field of the profile: first at the server, then wherever it is shown. */
export async function editProfile(key: ProfileKey, value: string | number): Promise<void> {
  await surely(
    () => Net.editUserProfile({ [key]: value }),
    async () => {
      await (isOwnField(key) ? Net.getUserInfo() : UserProfileData.profile.ask())
      // The server may send null for an empty text.
      return (profileValue(key) ?? '') === value
    },
  )
  if (isOwnField(key)) UserModel.change({ [key]: value })
  else UserProfileData.profile.change((profile) => ({ ...profile, [key]: value }))
  // Only the server knows whether an empty text counts as not set.
  if (value === '') UserProfileData.profile.renew()
}
