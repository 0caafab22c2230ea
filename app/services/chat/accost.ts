import { MALE } from '@contract/codes'
import type { AccostDataRsp } from '@contract/records/chat'
import { makeAutoObservable, observable } from 'mobx'
import type { AccostWayEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { ifRefusedLater } from '../im/lateRefusals'
import { TIM } from '../im/tim'
import { Net } from '../net'
import { ReportManager } from '../main/reportManager'
import { PersonalUserInfoData } from '../personal/personalUserInfoData'
import { tellFailure } from '../tellFailure'
import { UserModel } from '../mine/userModel'
import { UserStatusManager } from '../mine/userStatusManager'
import { readBalances, withAccount } from '../wallet/awards'
import { UserAccostRecordModel } from './peerModels'

const GREETED = 1

/** Milliseconds after a man's greeting in which another tap is ignored, as the second half of a double tap. */
const REST = 1200

/** `is_exist` in the reply, if the person was greeted before. With `HAS_CHAT`, the app also opens the chat. */
const HAS_CHAT = 1
const HAD_GREETED = 3

/** Greets the person whose greeting button the user taps. */
class Accosting {
  /** The number of the greeting whose animation covers the screen; null if there is none. */
  celebration: number | null = null
  #celebrations = 0
  /** Ids of the people to whom a greeting is being sent. */
  readonly #busy = observable(new Set<number>())
  /** By user id: the time until which taps are ignored (`REST`). */
  readonly #restsUntil = new Map<number, number>()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Whether a button leads to the chat ("私信") instead of greeting ("搭讪"). */
  isGreeted({ userId, groupFlg }: ChatDialogParams): boolean {
    return UserModel.isServicePair(groupFlg) || UserAccostRecordModel.get(userId) !== 0
  }

  /**
   * Greets a person, or opens the chat if they were greeted before. If `isShown` then returns false, since the user has
   * left the page, no animation or chat follows. Returns true if the button has changed, and now opens the chat.
   */
  async onTapAccost(
    user: ChatDialogParams,
    way: AccostWayEnum,
    isShown: () => boolean,
    openChat = (peer: ChatDialogParams): void => void Navigator.push('CHAT_DIALOG', peer),
  ): Promise<boolean | void> {
    if (Date.now() < (this.#restsUntil.get(user.userId) ?? 0)) return
    if (this.isGreeted(user)) {
      ReportManager.reportToChat(way)
      return openChat(user)
    }
    if (this.#busy.has(user.userId)) return
    this.#busy.add(user.userId)
    if (Global.sex === MALE) this.#restsUntil.set(user.userId, Date.now() + REST)
    try {
      const reply = await withAccount(() => Net.accost({ id: user.userId }))
      ReportManager.reportAccostSuccess(way)
      if (!(await this.#deliver(user.userId, reply))) return void this.#restsUntil.delete(user.userId)
      PersonalUserInfoData.reset(user.userId)
      UserAccostRecordModel.set(user.userId, GREETED)
      if (isShown()) {
        if (reply.is_exist === HAS_CHAT) openChat(user)
        else if (reply.is_exist !== HAD_GREETED) this.#celebrate()
      }
      return true
    } catch (error) {
      if (error instanceof TransportFailure) readBalances() // the greeting may have been paid
      tellFailure(error)
    } finally {
      this.#busy.delete(user.userId)
    }
  }

  /** Removes the animation, which is over. */
  celebrated(): void {
    this.celebration = null
  }

  /**
   * Sends the greeting that the server has composed. False if that fails: the next tap sends the same one without
   * paying again.
   */
  async #deliver(userId: number, { is_exist, account, message }: AccostDataRsp): Promise<boolean> {
    if (is_exist === HAS_CHAT || is_exist === HAD_GREETED) return true
    // Without `account` in the reply, a card was used instead of coins: fetches the number of cards again.
    if (!account) UserStatusManager.resetAccountOtherInfo()
    const sent = message && (await TIM.sendAccostMsg(message))
    if (sent) ifRefusedLater(sent, () => UserAccostRecordModel.set(userId, 0))
    return sent !== null
  }

  #celebrate(): void {
    if (Global.sex === MALE) this.celebration = ++this.#celebrations
    else Toast.show('搭讪成功')
  }
}

export const Accost = new Accosting()
