import type { SendOptions } from '@contract/endpoint'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { ServerRefusal, StaleReply } from '@/core/net/failures'
import { type AppState, onLifecycle } from '@/platform/lifecycle'
import { endsAnswered } from '../call/callEnds'
import { imClient } from '../im/imClient'
import { untilHeard } from './untilHeard'

const HEARTBEAT = 10_000
/** Milliseconds after which a request without an answer is given up, so that the next one can be sent. */
const PATIENCE = 10_000

interface Options<Target> {
  start(target: Target, options: SendOptions): Promise<unknown>
  heartbeat(target: Target): Promise<unknown>
  close(target: Target, options?: SendOptions): Promise<unknown>
  /** The server has refused a heartbeat, which ends the search. */
  onRefusal(error: ServerRefusal): void
  /** Milliseconds after which the server ends the search; a heartbeat then asks whether it has. */
  lasts?: number
  /** Milliseconds that a search goes on while the app is hidden. Without this, hiding the app does not end it. */
  away?: number
  /** The search has ended, since the app was hidden for too long. */
  onAway?(): void
}

/**
 * A search for a person to call, which the server runs. It lasts until `end`, which works even before the server has
 * answered the start. A logout ends the search, too, and so does another window that takes over.
 */
export class Search<Target extends object> {
  /** What the running search is for, such as the type of match; null if there is none. */
  target: Target | null = null
  #last: Promise<unknown> = Promise.resolve()
  #heart = 0
  #lastBeat = 0
  #hiddenSince: number | null = null
  #away = 0
  #stopListening = () => {}
  readonly #options: Options<Target>

  constructor(options: Options<Target>) {
    this.#options = options
    makeAutoObservable(this, { target: observableRef }, { autoBind: true })
    atLogout(() => {
      this.#drop()
      this.#last = Promise.resolve()
    })
  }

  /**
   * Starts a search in place of the present one. If the server refuses or does not answer, this fails, and no search is
   * left.
   */
  async start(target: Target): Promise<void> {
    this.end()
    this.target = target
    const stops = [
      onLifecycle((state) => this.#appChanged(state)),
      imClient.on('kicked_offline', () => this.#drop()),
    ]
    this.#stopListening = () => stops.forEach((stop) => stop())
    try {
      await endsAnswered()
      if (this.target !== target) return
      await this.inTurn((options) => this.#options.start(target, options))
    } catch (error) {
      if (this.target !== target) return
      this.end() // if only the reply got lost, the server is searching
      throw error
    }
    if (this.target !== target) return
    void this.#beat(target)
    this.#heart = window.setInterval(() => void this.#beat(target), HEARTBEAT)
    const { lasts } = this.#options
    if (lasts) this.#lastBeat = window.setTimeout(() => void this.#beat(target), lasts)
  }

  end(): void {
    const { target } = this
    if (!target) return
    this.#drop()
    const close = () => this.inTurn((options) => this.#options.close(target, options))
    void untilHeard(close, () => this.target === null)
  }

  /** Sends a request when the one before has been answered or given up, so that no start arrives after its stop. */
  inTurn(request: (options: SendOptions) => Promise<unknown>): Promise<unknown> {
    const { session } = Global
    const sent = this.#last.then(() => {
      if (session !== Global.session) throw new StaleReply('matching')
      const patience = new AbortController()
      setTimeout(() => patience.abort(), PATIENCE)
      return request({ signal: patience.signal })
    })
    this.#last = sent.catch(() => {})
    return sent
  }

  async #beat(target: Target): Promise<void> {
    try {
      await this.#options.heartbeat(target)
    } catch (error) {
      if (!(error instanceof ServerRefusal) || this.target !== target) return
      this.end()
      this.#options.onRefusal(error)
    }
  }

  #appChanged(state: AppState): void {
    const { target } = this
    const { away, close } = this.#options
    clearTimeout(this.#away)
    if (state === 'detached' && target) {
      // There is no time to wait for an answer.
      close(target, { keepalive: true }).catch(() => {})
      this.#drop()
    } else if (away && state === 'paused') {
      this.#hiddenSince ??= Date.now()
      this.#away = window.setTimeout(this.#left, away)
    } else if (away && this.#hiddenSince !== null) {
      // In a hidden page the timer may be late.
      if (Date.now() - this.#hiddenSince >= away) this.#left()
      this.#hiddenSince = null
    }
  }

  readonly #left = () => {
    this.end()
    this.#options.onAway?.()
  }

  /** Ends the search in this window only. The server knows of the end, or the caller tells it. */
  #drop(): void {
    this.target = null
    this.#hiddenSince = null
    clearInterval(this.#heart)
    clearTimeout(this.#lastBeat)
    clearTimeout(this.#away)
    this.#stopListening()
    this.#stopListening = () => {}
  }
}
