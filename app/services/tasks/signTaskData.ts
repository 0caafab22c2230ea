import type { SignItem, SignTaskRsp } from '@contract/records/tasks'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { ServerRefusal, StaleReply } from '@/core/net/failures'
import { dayStamp } from '@/core/time'
import { Popup, type TaskAwardParams } from '@/navigation/popup'
import { PopupManager } from '../main/popupManager'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { type Award, applyAward, readBalances } from '../wallet/awards'
import { inTurn } from './inTurn'

const DAILY_SIGN = { type: 1 }
const WEEK = 7
const LOOK = 20_000
/** Clocks differ: the day turns here when it has surely turned on the server. */
const LATE = 60_000

/** The week of the next day to sign; after the last day of a cycle its last week. */
export function weekOf({ content, step }: Pick<SignTaskRsp, 'content' | 'step'>): SignItem[] {
  const next = Math.min(step, content.length - 1)
  const start = Math.floor(next / WEEK) * WEEK
  return content.slice(start, start + WEEK)
}

/** The sign-in of the user: one record for every card and popup that shows it. */
class SignTaskDataStore {
  record: SignTaskRsp | null = null
  /** The date of the record. */
  #day = 0
  #request: Promise<void> | null = null
  #signing: Promise<boolean> | null = null
  #isOffered = false

  constructor() {
    makeAutoObservable(this, { record: observableRef }, { autoBind: true })
  }

  get canSign(): boolean {
    return this.record?.can_sign === 1
  }

  /** Fetches the record, once a day. */
  async getSignTask(): Promise<void> {
    if (this.#day !== dayStamp(new Date(Date.now() - LATE))) await this.forceGet()
  }

  /** Whoever asks meanwhile waits for the same answer. */
  forceGet(): Promise<void> {
    return (this.#request ??= this.#fetch().finally(() => (this.#request = null)))
  }

  /** While a card shows, the record follows the day, and is asked for again after a failure. Returns how to stop. */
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
   * Signs in for today, once at a time wherever it was tapped, and shows what it has brought unless nobody wants to see
   * it any more. False when it failed: the user has been told why.
   */
  sign(isWanted = () => true): Promise<boolean> {
    if (this.#signing) return this.#signing
    const signed = this.#sign()
    inTurn(async () => {
      const awards = await signed
      if (awards && isWanted()) await Popup.showAwardsPopup(awards)
    })
    return (this.#signing = signed.then(Boolean).finally(() => (this.#signing = null)))
  }

  clear(): void {
    this.record = null
    this.#day = 0
    this.#request = null
    this.#isOffered = false
  }

  async #fetch(): Promise<void> {
    const day = dayStamp(new Date(Date.now() - LATE))
    this.record = await Net.signTask(DAILY_SIGN)
    this.#day = day
  }

  async #sign(): Promise<TaskAwardParams | null> {
    const before = this.record
    try {
      const award = await Net.sign(DAILY_SIGN)
      applyAward(award)
      if (this.record) this.record = { ...this.record, step: this.record.step + 1, can_sign: 0 }
      return this.#shown(award)
    } catch (error) {
      if (error instanceof StaleReply) return null
      // Where the reply was lost, the day counts all the same.
      await this.forceGet().catch(() => {})
      const today = this.record?.content.find(({ mark }) => mark === this.record!.step)
      if (error instanceof ServerRefusal || this.record === before || this.canSign || !today) {
        tellFailure(error)
        return null
      }
      readBalances()
      return this.#shown(today)
    }
  }

  #shown({ type, num }: Award): TaskAwardParams {
    return { title: `已连续签到${this.record?.step ?? 1}天`, type: 1, list: [{ num, type }] }
  }
}

export const SignTaskData = new SignTaskDataStore()

atLogout(SignTaskData.clear)
