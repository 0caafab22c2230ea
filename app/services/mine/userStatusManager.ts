import { FEMALE } from '@contract/codes'
import type { IntimacyChangeSignal } from '@contract/records/signals'
import type { UserChangeSignal, UserInfo, UserStatisticInfo } from '@contract/records/user'
import { atLogout } from '@/core/account'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { Held } from '@/core/held'
import { Toast } from '@/navigation/toast'
import type { AppState } from '@/platform/lifecycle'
import { ChatUserInfoData } from '../chat/chatUserInfoData'
import { NotifyUnreadModel } from '../chat/notifyUnreadModel'
import { UserIntimacyModel } from '../chat/peerModels'
import { GiftManager } from '../gifts/giftManager'
import { ItemManager } from '../mall/itemManager'
import { backToLogin } from '../login/returnToLogin'
import { Net } from '../net'
import { PersonalUserInfoData } from '../personal/personalUserInfoData'
import { AuthenticationData } from '../verify/authenticationData'
import { RechargeData } from '../wallet/rechargeData'
import { sayHellos } from './sayHelloData'
import { UserModel } from './userModel'
import { UserProfileData } from './userProfileData'

const HEARTBEAT = 35_000
const REFRESH = 20_000
const STATISTICS_KEPT = 200_000
const ACCOUNT_KEPT = 30_000
const ACCOUNT_OTHER_KEPT = 10_000

/** Fields of the own profile that the server changes with a signal, by the key that it uses. */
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

/** What comes with the verdict on a check. */
const checks = ['real_name_auth', 'real_person_auth']

function changedFields(data: Record<string, unknown>): Partial<UserInfo> {
  const texts = changeableTexts.filter((key) => key in data).map((key) => [key, String(data[key])])
  const numbers = Object.entries(changeableNumbers)
    .filter(([key]) => /^-?\d+$/.test(String(data[key])))
    .map(([key, field]) => [field, Number(data[key])] as const)
  return Object.fromEntries([...texts, ...numbers])
}

/** Keeps the standing of the signed-in user fresh: presence, counters, balances. */
class UserStatusService {
  #timers: number[] = []
  readonly #account = new Held(() => Net.accountInfo(), ACCOUNT_KEPT, {
    get: () => UserModel.userAccount,
    set: (account) => (UserModel.userAccount = account),
  })
  readonly #accountOther = new Held(() => Net.userAccountOther(), ACCOUNT_OTHER_KEPT, {
    get: () => UserModel.userAccountOther,
    set: (account) => (UserModel.userAccountOther = account),
  })
  readonly #statistics = new Held(async () => {
    const info = await Net.userStatisticInfo()
    UserModel.saveStatistics(info)
    return info
  }, STATISTICS_KEPT)

  init(): void {
    this.heartbeat()
    this.#timers.push(
      window.setTimeout(() => this.getAccountInfo(), 1000),
      window.setTimeout(() => this.getOtherAccountInfo(), 2000),
    )
  }

  heartbeat(): void {
    this.#stopTimers()
    this.#refresh()
    this.#timers = [
      window.setInterval(() => void Net.onlineHeartBeat(), HEARTBEAT),
      window.setInterval(() => this.#refresh(), REFRESH),
    ]
  }

  stopHeartBeat(): void {
    for (const figures of [this.#account, this.#accountOther, this.#statistics, NotifyUnreadModel.counters])
      figures.outdate()
    this.#stopTimers()
  }

  /** The counters of follows, fans and posts. */
  getStatisticInfo(): void {
    this.#statistics.look()
  }

  refreshStatisticInfo(): void {
    this.#statistics.outdate()
    this.getStatisticInfo()
  }

  /** What has happened since the user last looked. */
  notifyUnread(): void {
    NotifyUnreadModel.counters.look()
  }

  /** Counters that came with another reply; -1 fans mean that it carried none. */
  statisticInfoReset(info: UserStatisticInfo): void {
    if (info.fans !== -1) UserModel.saveStatistics(info)
  }

  /** Whoever shows the balance asks for it when he opens; it is fetched at most every 30 s. */
  getAccountInfo(): void {
    this.#account.look()
  }

  /** The next look at the balance asks the server. */
  resetAccountInfo(): void {
    this.#account.outdate()
  }

  resetAccountInfoNow(): void {
    this.#account.renew()
  }

  getOtherAccountInfo(): void {
    this.#accountOther.look()
  }

  resetAccountOtherInfo(): void {
    this.#accountOther.renew()
  }

  /** Tells the server when the app is hidden and when it comes back. */
  handleAppState(state: AppState): void {
    if (!UserModel.userInfo) return
    if (state === 'resumed') return void Net.appResume()
    if (Global.sex === FEMALE) EventManager.emit('APPO_PAGE_STOP_WAIT')
    void Net.appPause(undefined, { keepalive: true })
  }

  /** The server has changed something of the own account. */
  emitChangeInfo({ type, data }: UserChangeSignal): void {
    if (type === 1 && data) UserModel.change(changedFields(data))
    if (type === 8 || (type === 1 && checks.some((key) => key in (data ?? {})))) AuthenticationData.renew()
    if (type === 2) UserProfileData.media.renew()
    // The own page shows what others see: approved avatars and media.
    if (type === 1 || type === 2) PersonalUserInfoData.reset(Global.profile.id!)
    sayHellos.find((kind) => type === 2 + kind.type)?.items.renew()
    if (type === 6) this.#balanceChanged(data)
    if (type === 7) this.resetAccountOtherInfo()
    if (type === 9) void backToLogin()
  }

  /** The user and somebody else have come closer. */
  emitIntimacyChange({ user_id, to_user_id, intimacy, level_up }: IntimacyChangeSignal): void {
    const peer = user_id === Global.profile.id ? to_user_id : user_id
    UserIntimacyModel.set(peer, intimacy)
    if (level_up) ChatUserInfoData.renew(peer)
  }

  #refresh(): void {
    this.getStatisticInfo()
    this.notifyUnread()
    for (const balance of [this.#account, this.#accountOther]) if (balance.hasFailed) balance.look()
  }

  #balanceChanged(data: UserChangeSignal['data']): void {
    if (!data) return this.resetAccountInfo()
    if (!('recharge' in data) && !('reset' in data)) return
    this.resetAccountInfoNow()
    this.resetAccountOtherInfo()
    ItemManager.resetOwnData()
    GiftManager.resetKnapsack()
    if (!('recharge' in data)) return
    RechargeData.succeeded()
    Toast.show('充值成功', 'center')
  }

  #stopTimers(): void {
    this.#timers.forEach(clearTimeout)
    this.#timers = []
  }
}

export const UserStatusManager = new UserStatusService()

atLogout(() => UserStatusManager.stopHeartBeat())
