import { FREE_TIME } from '@contract/codes'
import type { CallTimeResetInfo } from '@contract/records/signals'
import { makeAutoObservable } from 'mobx'
import { parseTime } from '@/core/time'
import { secondToMS } from '@/core/timeTexts'

const SECOND = 1000

/** How long one call has lasted, and how much of its free time is left. */
export class CallClock {
  /** Minutes and seconds since the peer was connected; empty before that. */
  callTimeText = ''
  /** Free seconds left; -1 if there is no free time, or when it is over. */
  freeRemainTime = -1
  #begun: number | null = null
  #freeUntil: number | null = null
  #timer = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /**
   * Starts the clock when the peer is connected. Does nothing if it is running. `freeUntil` is the end of the free
   * time, if any.
   */
  start(freeUntil: Date | null): void {
    if (this.#timer) return
    this.#begun ??= Date.now()
    this.#freeUntil ??= freeUntil && freeUntil.getTime()
    this.#show()
    this.#timer = window.setInterval(this.#show, SECOND)
  }

  /** Corrects the clock with the server's times for the answer and the end of the free time. */
  reset({ answer_time, free_flg, sell_over_time }: CallTimeResetInfo): void {
    const answered = parseTime(answer_time)
    const freeUntil = parseTime(sell_over_time)
    if (!answered) return
    const now = Date.now()
    const elapsed = Math.max(0, Math.ceil((now - answered.getTime()) / SECOND))
    this.#begun = now - elapsed * SECOND
    if (free_flg >= FREE_TIME && freeUntil) this.#freeUntil = Math.max(now, freeUntil.getTime())
    if (this.#timer) this.#show()
  }

  dispose(): void {
    clearInterval(this.#timer)
  }

  readonly #show = (): void => {
    const now = Date.now()
    // Rounded, since the timer may fire a little early.
    this.callTimeText = secondToMS(Math.round((now - this.#begun!) / SECOND))
    const free = this.#freeUntil === null ? -1 : Math.floor((this.#freeUntil - now) / SECOND)
    this.freeRemainTime = Math.max(-1, free)
  }
}
