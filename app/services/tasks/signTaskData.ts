import type { SignItem, SignTaskRsp } from '@contract/records/tasks'
import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import { dayNow } from '@/core/day'
import { Held } from '@/core/held'
import { ServerRefusal, StaleReply } from '@/core/net/failures'
import { Popup, type TaskAwardParams } from '@/navigation/popup'
import { PopupManager } from '../main/popupManager'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { type Award, applyAward, readBalances, withAccount } from '../wallet/awards'
import { inTurn } from './inTurn'

const DAILY_SIGN = { type: 1 }
const WEEK = 7
const LOOK = 20_000

/** The week with the next day to sign; the last week if all days are signed. */
export function weekOf({ content, step }: Pick<SignTaskRsp, 'content' | 'step'>): SignItem[] {
  const next = Math.min(step, content.length - 1)
  const start = Math.floor(next / WEEK) * WEEK
  return content.slice(start, start + WEEK)
}

/** The daily sign-in, which brings awards: one record for every card and popup that shows it. */
class SignTaskDataStore {
  readonly #held = new Held(() => Net.signTask(DAILY_SIGN))
  /** The day on which the record was fetched; empty if it has to be fetched again. */
  #day = ''
  #signing: Promise<boolean> | null = null
  /** Whether the last sign-in has failed, and may have counted all the same. */
  #isUnanswered = false
  #isOffered = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get record(): SignTaskRsp | null {
    return this.#held.value
  }

  get canSign(): boolean {
    return this.record?.can_sign === 1
  }

  /** Fetches the record, once a day. */
  async getSignTask(): Promise<void> {
    if (this.#day !== dayNow()) await this.#ask()
  }

  /** Fetches the record in any case. */
  async forceGet(): Promise<void> {
    this.#held.outdate()
    await this.#ask()
  }

  /**
   * Keeps the record up to date while a card shows it: after midnight, or if the last request has failed, it is fetched
   * again. Returns a function that stops this.
   */
  follow(): () => void {
    const look = () => void this.getSignTask().catch(() => {})
    look()
    const timer = setInterval(look, LOOK)
    return () => clearInterval(timer)
  }

  /** Opens the popup for today's sign-in when nothing else is open. */
  offer(): void {
    if (!this.canSign || this.#isOffered) return
    this.#isOffered = true
    PopupManager.tryToPopup(async () => {
      this.#isOffered = false
      if (this.canSign) await Popup.showSignPopup()
    })
  }

  /**
   * Signs in for today, and shows the award if `isWanted` returns true when the reply comes. A second tap meanwhile
   * shares the request. False if it fails; the user has then been told why.
   */
  sign(isWanted = () => true): Promise<boolean> {
    if (this.#signing) return this.#signing
    const signed = this.#sign()
    const wanted = signed.then((awards) => (isWanted() ? awards : null))
    inTurn(async () => {
      const awards = await wanted
      if (awards) await Popup.showAwardsPopup(awards)
    }, wanted)
    return (this.#signing = signed.then(Boolean).finally(() => (this.#signing = null)))
  }

  clear(): void {
    this.#held.clear()
    this.#day = ''
    this.#isUnanswered = false
    this.#isOffered = false
  }

  async #ask(): Promise<void> {
    const day = dayNow()
    await this.#held.ask()
    this.#day = day
    if (!this.#isUnanswered) return
    this.#isUnanswered = false
    readBalances()
  }

  async #sign(): Promise<TaskAwardParams | null> {
    try {
      const counted = this.#isUnanswered && (await this.#counted())
      if (counted) return counted
      const award = await withAccount(() => Net.sign(DAILY_SIGN))
      applyAward(award)
      this.#held.change((record) => ({ ...record, step: record.step + 1, can_sign: 0 }))
      // Fetches the record again: if it was loaded before midnight, `step` may be wrong, since a missed day resets it.
      await this.forceGet().catch(() => {})
      return this.#shown(award)
    } catch (error) {
      if (error instanceof StaleReply) return null
      this.#isUnanswered = true
      // Cards that show the record fetch it again (`follow`), until the server has answered.
      this.#day = ''
      const counted = await this.#counted().catch(() => null)
      if (!(error instanceof ServerRefusal) && counted) return counted
      tellFailure(error)
      return null
    }
  }

  /** Asks the server whether today's sign-in has counted, although no reply said so. Null if it has not. */
  async #counted(): Promise<TaskAwardParams | null> {
    await this.forceGet()
    const award = this.record?.content.find(({ mark }) => mark === this.record!.step)
    if (this.canSign || !award) return null
    return this.#shown(award)
  }

  #shown({ type, num }: Award): TaskAwardParams {
    return { title: `已连续签到${this.record?.step ?? 1}天`, type: 1, list: [{ num, type }] }
  }
}

export const SignTaskData = new SignTaskDataStore()

atLogout(SignTaskData.clear)
