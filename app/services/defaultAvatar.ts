import { FEMALE, MALE } from '@contract/codes'
import { replaceDefaultAvatar } from '@/core/avatar'
import { SystemConfig } from '@/core/systemConfig'

/** The address of a picture, with today's default avatar in place of an earlier one. */
export const withCurrentAvatar = (address: string): string =>
  replaceDefaultAvatar(address, {
    male: SystemConfig.getDefaultAvatarBySex(MALE),
    female: SystemConfig.getDefaultAvatarBySex(FEMALE),
  })
