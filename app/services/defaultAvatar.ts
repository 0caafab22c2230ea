import { FEMALE, MALE } from '@contract/codes'
import { replaceDefaultAvatar } from '@/core/avatar'
import { SystemConfig } from '@/core/systemConfig'

/** Replaces the address of a former default avatar with the current one. Returns any other address unchanged. */
export const withCurrentAvatar = (address: string): string =>
  replaceDefaultAvatar(address, {
    male: SystemConfig.getDefaultAvatarBySex(MALE),
    female: SystemConfig.getDefaultAvatarBySex(FEMALE),
  })
