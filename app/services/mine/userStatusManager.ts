import { FEMALE } from '@contract/codes'
import type { UserStatisticInfo } from '@contract/records/user'
import { atLogout } from '@/core/account'
import { atNewDay } from '@/core/day'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { Held } from '@/core/held'
import type { AppState } from '@/platform/lifecycle'
import { NotifyUnreadModel } from '../messages/notifyUnreadModel'
import { Net } from '../net'
import { UserModel } from './userModel'

const HEARTBEAT = 35_000
const REFRESH = 20_000
const STATISTICS_KEPT = 200_000
const ACCOUNT_KEPT = 30_000
const ACCOUNT_OTHER_KEPT = 10_000

/** Keeps the signed-in user online, and the user's counters and balances up to date. */
class UserStatusService {
  #timers: number[] = []
  /** Coins and points. */
  readonly account = new Held(() => Net.accountInfo(), ACCOUNT_KEPT, {
    get: () => UserModel.userAccount,
    set: (account) => (UserModel.userAccount = account),
  })
  /** Membership, coupons, cards and some counters. */
  readonly #accountOther = new Held(() => Net.userAccountOther(), ACCOUNT_OTHER_KEPT, {
    get: () => UserModel.userAccountOther,
    set: (account) => (UserModel.userAccountOther = account),
  })
  #lastRefresh = Date.now()
  #counted: UserStatisticInfo | null = null
  readonly #statistics = new Held(() => Net.userStatisticInfo(), STATISTICS_KEPT, {
    get: () => this.#counted,
    set: (info) => {
      this.#counted = info
      if (info) UserModel.saveStatistics(info)
    },
  })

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
    for (const figures of [this.account, this.#accountOther, this.#statistics, NotifyUnreadModel.counters])
      figures.outdate()
    this.#stopTimers()
  }

  /** Fetches the numbers of follows, fans and posts, unless they are recent. */
  getStatisticInfo(): void {
    this.#statistics.look()
  }

  refreshStatisticInfo(): void {
    this.#statistics.outdate()
    this.getStatisticInfo()
  }

  /** Fetches the numbers of calls, visitors and so on that the user has not seen, unless they are recent. */
  notifyUnread(): void {
    NotifyUnreadModel.counters.look()
  }

  /** Sends a request that changes the numbers of `getStatisticInfo`. The reply contains them, unless `fans` is -1. */
  async statisticInfoReset(send: () => Promise<UserStatisticInfo>): Promise<void> {
    await this.#statistics.takeReply(send, (info) => (info.fans === -1 ? null : info))
  }

  /** Fetches the balance, at most every 30 seconds. Pages that show it call this when they open. */
  getAccountInfo(): void {
    this.account.look()
  }

  /** The balance has changed, and often the counters, too: both are fetched when a page next shows them. */
  resetAccountInfo(): void {
    this.account.outdate()
    this.#accountOther.outdate()
  }

  resetAccountInfoNow(): void {
    this.account.renew()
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

  #refresh(): void {
    this.getStatisticInfo()
    this.notifyUnread()
    for (const balance of [this.account, this.#accountOther]) if (balance.hasFailed) balance.look()
    // When a membership runs out, no stored value changes, so nothing that depends on `isVP` is updated. Fetching the
    // account does that.
    if (UserModel.isVP(this.#lastRefresh) && !UserModel.isVP()) this.resetAccountOtherInfo()
    this.#lastRefresh = Date.now()
  }

  #stopTimers(): void {
    this.#timers.forEach(clearTimeout)
    this.#timers = []
  }
}

export const UserStatusManager = new UserStatusService()

atLogout(() => UserStatusManager.stopHeartBeat())
atNewDay(() => UserStatusManager.resetAccountOtherInfo())
