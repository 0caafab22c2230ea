import { Changed } from '@contract/codes'
import type { IntimacyChangeSignal } from '@contract/records/signals'
import type { UserChangeSignal, UserInfo } from '@contract/records/user'
import { Global } from '@/core/global'
import { Toast } from '@/navigation/toast'
import { ChatUserInfoData } from '../chat/chatUserInfoData'
import { UserIntimacyModel } from '../chat/peerModels'
import { backToLogin } from '../login/returnToLogin'
import { AuthenticationData } from '../verify/authenticationData'
import { readBalances } from '../wallet/awards'
import { RechargeData } from '../wallet/rechargeData'
import { sayHellos } from './sayHelloData'
import { UserModel } from './userModel'
import { UserProfileData } from './userProfileData'
import { UserStatusManager } from './userStatusManager'

/** Fields of the user's record that a signal can change. The numbers are listed by their keys in the signal. */
const changeableTexts = ['avatar', 'original_avatar'] as const
const changeableNumbers: Record<string, keyof UserInfo> = {
  avatar_frame: 'avatar_frame',
  bubble: 'bubble',
  honor: 'honor',
  real_name_auth: 'real_name_auth',
  real_person_auth: 'real_person_auth',
  black_status: 'black_status',
  follow_role_video: 'follow_rule_video',
  need_follow_rule_video: 'need_follow_rule_video',
}

/** Fields whose change means that a check of the user has been decided. */
const checks = ['real_name_auth', 'real_person_auth']

function changedFields(data: Record<string, unknown>): Partial<UserInfo> {
  const texts = changeableTexts.filter((key) => key in data).map((key) => [key, String(data[key])])
  const numbers = Object.entries(changeableNumbers)
    .filter(([key]) => /^-?\d+$/.test(String(data[key])))
    .map(([key, field]) => [field, Number(data[key])] as const)
  return Object.fromEntries([...texts, ...numbers])
}

function balanceChanged(data: UserChangeSignal['data']): void {
  if (!data) return UserStatusManager.resetAccountInfo()
  if (!('recharge' in data) && !('reset' in data)) return
  readBalances()
  if (!('recharge' in data)) return
  RechargeData.succeeded()
  Toast.show('充值成功', 'center')
}

/** Handles the signals that data of the signed-in user have changed. */
export const AccountChanges = {
  emitChangeInfo({ type, data }: UserChangeSignal): void {
    const isProfile = type === Changed.PROFILE
    const isVerdict = isProfile && checks.some((key) => key in (data ?? {}))
    if (isProfile && data) UserModel.change(changedFields(data))
    if (type === Changed.CHECKS || isVerdict) AuthenticationData.renew()
    if (type === Changed.MEDIA) UserProfileData.media.renew()
    sayHellos.find((kind) => type === 2 + kind.type)?.items.renew()
    if (type === Changed.BALANCE) balanceChanged(data)
    if (type === Changed.COUNTERS) UserStatusManager.resetAccountOtherInfo()
    if (type === Changed.SESSION) void backToLogin()
  },

  /** Stores the new intimacy between the user and a peer. */
  emitIntimacyChange({ user_id, to_user_id, intimacy, level_up }: IntimacyChangeSignal): void {
    const peer = user_id === Global.profile.id ? to_user_id : user_id
    UserIntimacyModel.set(peer, intimacy)
    if (level_up) ChatUserInfoData.renew(peer)
  },
}
