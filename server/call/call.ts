import { type CallType, FREE_TIME, MALE } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import type { CallAnswerInfo, CallEndInfo, CallStopInfo } from '@contract/records/signals'
import type { Account } from '../account'
import { SECOND, dateTimeText } from '../time'
import type { Ledger } from '../wallet/ledger'
import { Meter, type Purse } from './meter'

const REMIND = '请文明通话，谨防诈骗：索要转账或验证码的，都可能是骗子。'

interface Placed {
  id: number
  caller: Account
  callee: Account
  type: CallType
  /** A `CallCategory`. */
  category: number
  isMatched: boolean
  /** Coins a minute, if anybody pays. */
  price: number
  /** The kind of coupon that can pay for the beginning of the call. */
  purse: Purse
  begun: number
}

/** How a call was ended: by one of the two, or by the server for one of the reasons in `ServerEnding`. */
export type Ending = 'cancelled' | 'rejected' | 'hungUp' | ServerEnding
export type ServerEnding = 'noAnswer' | 'unpaid' | 'lost' | 'left' | 'noFace'

interface End {
  ending: Ending
  /** The user who ended the call, or on whose side the reason was. */
  by: Account
  time: number
}

export type Action = 'answer' | 'cancel' | 'reject' | 'hangup'

const rights: Record<Action, { caller: boolean; callee: boolean }> = {
  answer: { caller: false, callee: true },
  cancel: { caller: true, callee: false },
  reject: { caller: false, callee: true },
  hangup: { caller: true, callee: true },
}

/** The man pays if a man and a woman call each other, the caller if both are men, and nobody if both are women. */
export const payerOf = (caller: Account, callee: Account): Account | null =>
  [caller, callee].find(({ sex }) => sex === MALE) ?? null

export const earnerOf = (caller: Account, callee: Account): Account =>
  payerOf(caller, callee) === callee ? caller : callee

const card = ({ id, nickname, avatar }: Account) => ({ id, nickname, avatar })

/** One call, from its start on. After its end, it stays in the call lists of both sides. */
export class Call {
  readonly payer: Account | null
  readonly meter: Meter
  /** The signal that makes the callee's app ring. */
  ring: 'call_calling_signal' | 'invite_call_calling_signal' = 'call_calling_signal'
  answered: number | null = null
  /** The end of the time that a coupon pays for; null while the call rings, or if it uses no coupon. */
  freeUntil: number | null = null
  /** When both sides were connected: from then on the call is paid. Null before that. */
  started: number | null = null
  end: End | null = null
  /** Whether the payer was warned that the coins do not cover the next minute. */
  isPayerWarned = false
  /** When the server last heard from each side. */
  readonly seen = new Map<Account, number>()
  /** The sides that have reported that they are connected. */
  readonly ready = new Set<Account>()
  /** The token with which a side may end the call, since the other side's video shows no face. */
  readonly faceTokens = new Map<Account, string>()

  constructor(
    readonly placed: Placed,
    ledger: Ledger,
  ) {
    const { caller, callee, type, purse, price } = placed
    this.payer = payerOf(caller, callee)
    this.meter = new Meter({
      payer: this.payer,
      earner: earnerOf(caller, callee),
      type,
      purse,
      price: this.payer ? price : 0,
      ledger,
    })
  }

  get sides(): [caller: Account, callee: Account] {
    return [this.placed.caller, this.placed.callee]
  }

  other(side: Account): Account {
    return side === this.placed.caller ? this.placed.callee : this.placed.caller
  }

  allows(side: Account, action: Action): boolean {
    return rights[action][side === this.placed.caller ? 'caller' : 'callee']
  }

  /** How long both sides were connected, in full seconds; 0 until the call is over. */
  get duration(): number {
    if (this.started === null || !this.end) return 0
    return Math.max(0, Math.floor((this.end.time - this.started) / SECOND))
  }

  get info(): CallInfo {
    const { id, caller, callee, type, category, isMatched } = this.placed
    return {
      id,
      call_type: type,
      coin: this.meter.terms.price,
      free: this.meter.hasCoupon,
      in_grab_chat: isMatched ? 1 : 0,
      remind: REMIND,
      from_user_id: caller.id,
      to_user_id: callee.id,
      from_user: card(caller),
      to_user: card(callee),
      sell_over_time: this.#freeUntilText,
      first_call: 0,
      category,
    }
  }

  get answerInfo(): CallAnswerInfo {
    const { id, caller, callee } = this.placed
    return {
      id,
      from_user_id: caller.id,
      to_user_id: callee.id,
      free: this.freeUntil === null ? 0 : FREE_TIME,
      coin: this.meter.terms.price,
      sell_over_time: this.#freeUntilText ?? '',
      first_call: 0,
    }
  }

  get stopInfo(): CallStopInfo {
    const by = this.end?.by.id ?? 0
    return { id: this.placed.id, user_id: by, reject_user_id: by }
  }

  get endInfo(): CallEndInfo {
    const { coin, points, usedCoupon } = this.meter
    return { id: this.placed.id, hold_time: this.duration, score: points, coin, free: usedCoupon ? 1 : 0 }
  }

  get #freeUntilText(): string | null {
    return this.freeUntil === null ? null : dateTimeText(this.freeUntil)
  }
}
