import { OFFICIAL } from '@contract/codes'
import type { UserAccountInfo, UserAccountOther, UserInfo, UserStatisticInfo } from '@contract/records/user'
import { makeAutoObservable } from 'mobx'
import { Global } from '@/core/global'
import { parseTime } from '@/core/time'

/** The records of the signed-in user, from the stored profile. Reading them sends no request. */
class UserModelStore {
  /** Grows with every change of `userInfo`. A reply whose request was sent before the change may be outdated. */
  changes = 0

  constructor() {
    makeAutoObservable(this, { changes: false })
  }

  get userInfo(): UserInfo | null {
    return Global.profile.userInfo
  }
  set userInfo(info: UserInfo | null) {
    this.changes++
    Global.profile.userInfo = info
  }

  get userAccount(): UserAccountInfo | null {
    return Global.profile.userAccount
  }
  set userAccount(account: UserAccountInfo | null) {
    Global.profile.userAccount = account
  }

  get userAccountOther(): UserAccountOther | null {
    return Global.profile.userAccountOther
  }
  set userAccountOther(account: UserAccountOther | null) {
    Global.profile.userAccountOther = account
  }

  get coin() {
    return this.userAccount?.coin ?? null
  }
  get score() {
    return this.userAccount?.score ?? null
  }
  get total_score() {
    return this.userAccount?.total_score ?? null
  }

  get haveFreeCallVideo() {
    return this.#isFree('free_call_video_num')
  }
  get haveFreeCallVoice() {
    return this.#isFree('free_call_voice_num')
  }
  get haveFreeSpeedVideo() {
    return this.#isFree('free_speed_video_num')
  }
  get haveFreeSpeedVoice() {
    return this.#isFree('free_speed_voice_num')
  }
  get haveFreeAppoCall() {
    return this.#isFree('free_appo_call_num')
  }

  /** Whether the user or the peer (with this `group_flg`) is an official account. They chat and call without limits. */
  isServicePair(groupFlg: number | null = null): boolean {
    return groupFlg === OFFICIAL || this.userInfo?.group_flg === OFFICIAL
  }

  /** Whether the user is a VIP member now. */
  isVP(now = Date.now()): boolean {
    const end = parseTime(this.userAccountOther?.vp_expire)
    return end !== null && end.getTime() > now
  }

  get hasFollowRuleAuth() {
    return this.userInfo?.follow_rule_video === 1
  }
  get isNeedFollowRuleVideo() {
    return this.userInfo?.need_follow_rule_video === 1
  }

  /** Changes single fields of the stored user. */
  change(fields: Partial<UserInfo>): void {
    this.changes++
    if (this.userInfo) Object.assign(this.userInfo, fields)
  }

  saveStatistics({ fans, friend, follow, dynamic_num }: UserStatisticInfo): void {
    this.change({ fans, friend, follow, dynamic_num })
  }

  #isFree(quota: keyof UserAccountOther): boolean {
    return Number(this.userAccountOther?.[quota] ?? 0) >= 1
  }
}

export const UserModel = new UserModelStore()
