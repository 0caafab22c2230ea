import { MALE } from '@contract/codes'
import type { AccostDataRsp } from '@contract/records/chat'
import { makeAutoObservable, observable } from 'mobx'
import type { AccostWayEnum } from '@/core/enums'
import { Global } from '@/core/global'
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
import { withAccount } from '../wallet/awards'
import { UserAccostRecordModel } from './peerModels'

const GREETED = 1

/** After a man's greeting, for so long a tap is the second of a double tap. */
const REST = 1200

/** What the server says about a greeting. */
const HAS_CHAT = 1
const HAD_GREETED = 3

/** Greets people, from wherever they are shown. */
class Accosting {
  /** The number of the greeting whose animation plays over everything; null while none does. */
  celebration: number | null = null
  #celebrations = 0
  /** The people whose greeting is on its way. */
  readonly #busy = observable(new Set<number>())
  /** Until when taps on somebody are ignored. */
  readonly #restsUntil = new Map<number, number>()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Whether a button leads to the chat ("私信") instead of greeting ("搭讪"). */
  isGreeted({ userId, groupFlg }: ChatDialogParams): boolean {
    return UserModel.isServicePair(groupFlg) || UserAccostRecordModel.get(userId) !== 0
  }

  /**
   * Greets somebody once, or opens the chat with him. What is paid for is sent and noted in any case; `isShown` tells
   * whether whoever has asked still looks at him. True once he has been greeted.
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
      tellFailure(error)
    } finally {
      this.#busy.delete(user.userId)
    }
  }

  /** The animation is over. */
  celebrated(): void {
    this.celebration = null
  }

  /** Sends a new greeting on. False when it did not get through: the next tap gets the same one, already paid. */
  async #deliver(userId: number, { is_exist, account, message }: AccostDataRsp): Promise<boolean> {
    if (is_exist === HAS_CHAT || is_exist === HAD_GREETED) return true
    // What cost nothing was paid with a card.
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
