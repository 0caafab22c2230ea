import { type CallType, FEMALE, VIDEO, VOICE } from '@contract/codes'
import type { Account } from '../account'
import { COIN_POINTS } from '../im/charge'
import { MINUTE, SECOND } from '../time'
import type { Ledger } from '../wallet/ledger'

/** A coupon pays for the first seconds of a call, and the earner gets the same points whatever her price. */
export const COUPONS = {
  [VIDEO]: { seconds: 60, points: 12 },
  [VOICE]: { seconds: 60, points: 8 },
}

/** The fields of an account that count its coupons: for ordinary calls, matches, and calls from the wall of videos. */
const purses = {
  ordinary: { [VIDEO]: 'free_call_video_num', [VOICE]: 'free_call_voice_num' },
  matched: { [VIDEO]: 'free_speed_video_num', [VOICE]: 'free_speed_voice_num' },
  wall: { [VIDEO]: 'free_appo_call_num', [VOICE]: 'free_call_voice_num' },
} as const
export type Purse = keyof typeof purses

export const hasCoupon = (payer: Account, type: CallType, purse: Purse) => payer[purses[purse][type]] > 0

interface Terms {
  /** Null when nobody pays. */
  payer: Account | null
  earner: Account
  type: CallType
  purse: Purse
  /** Coins a minute. */
  price: number
  ledger: Ledger
}

/** What was paid at one moment of the call. */
interface Payment {
  time: number
  coin: number
  coupons: number
  points: number
}

const sumOf = (payments: Payment[], what: 'coin' | 'points') =>
  payments.reduce((sum, payment) => sum + payment[what], 0)

/** Charges one call: a coupon for the free time, then each minute when it starts. */
export class Meter {
  #payments: Payment[] = []
  /** When the next minute starts that has to be paid. */
  #next = Infinity

  constructor(readonly terms: Terms) {}

  /** Whether a coupon can pay for the beginning of the call. */
  get hasCoupon(): boolean {
    return this.#isPaid && this.terms.payer![this.#purse] > 0
  }

  get canPay(): boolean {
    return this.hasCoupon || this.#hasCoins
  }

  /** Whether the payer has too few coins for another minute. */
  get isLastMinute(): boolean {
    return !this.#hasCoins
  }

  /** How often something was paid so far. */
  get payments(): number {
    return this.#payments.length
  }

  get coin(): number {
    return sumOf(this.#payments, 'coin')
  }

  get points(): number {
    return sumOf(this.#payments, 'points')
  }

  get usedCoupon(): boolean {
    return this.#payments.some(({ coupons }) => coupons > 0)
  }

  /**
   * Starts the meter when both sides are connected. `freeUntil` is the end of the free time for which a coupon pays, or
   * null.
   */
  start(now: number, freeUntil: number | null): void {
    if (!this.#isPaid) return
    this.#next = now
    if (freeUntil === null || !this.hasCoupon) return
    this.#pay({ time: now, coin: 0, coupons: 1, points: COUPONS[this.terms.type].points })
    this.#next = Math.max(now, freeUntil)
  }

  /** Takes the price of every minute that has started. Returns false when one of them cannot be paid. */
  run(now: number): boolean {
    const { price } = this.terms
    for (; this.#next <= now; this.#next += MINUTE) {
      if (!this.#hasCoins) return false
      this.#pay({ time: this.#next, coin: price, coupons: 0, points: price * COIN_POINTS })
    }
    return true
  }

  /** Gives back what was paid after this moment. */
  giveBack(since: number): void {
    for (const { coin, coupons, points } of this.#paidAfter(since))
      this.#move({ coin: -coin, coupons: -coupons, points: -points })
    this.#payments = this.#payments.filter(({ time }) => time <= since)
  }

  /** The points that the earner would lose by `giveBack`. */
  pointsAfter(since: number): number {
    return sumOf(this.#paidAfter(since), 'points')
  }

  #paidAfter(since: number): Payment[] {
    return this.#payments.filter(({ time }) => time > since)
  }

  get #isPaid(): boolean {
    return this.terms.payer !== null && this.terms.price > 0
  }

  get #hasCoins(): boolean {
    return !this.#isPaid || this.terms.payer!.coin >= this.terms.price
  }

  get #purse() {
    return purses[this.terms.purse][this.terms.type]
  }

  #pay(payment: Payment): void {
    if (this.terms.earner.sex !== FEMALE) payment.points = 0
    this.#payments.push(payment)
    this.#move(payment)
  }

  #move({ coin, coupons, points }: Omit<Payment, 'time'>): void {
    const { payer, earner, ledger, type } = this.terms
    const name = type === VIDEO ? '视频通话' : '语音通话'
    const purpose = type === VIDEO ? 'video' : 'voice'
    ledger.change(payer!, { coin: -coin, purpose }, `与[${earner.nickname}]${name}`, this)
    payer![this.#purse] -= coupons
    ledger.change(earner, { score: points, purpose }, `与[${payer!.nickname}]${name}`, this)
  }
}

/** The end of a free time that starts now, rounded up to a full second: the app gets it without milliseconds. */
export const freeUntil = (type: CallType, now: number) =>
  Math.ceil(now / SECOND + COUPONS[type].seconds) * SECOND
