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
/** How long a request may hold up the next one. */
const PATIENCE = 10_000

interface Options<Target> {
  start(target: Target, options: SendOptions): Promise<unknown>
  heartbeat(target: Target): Promise<unknown>
  close(target: Target, options?: SendOptions): Promise<unknown>
  /** The server has ended it. */
  onRefusal(error: ServerRefusal): void
  /** After so long the server gives up by itself: it is asked then. */
  lasts?: number
  /** How long it goes on when nobody sees the app any more. */
  away?: number
  /** It has ended because of that. */
  onAway?(): void
}

/**
 * Looks for somebody at the server: from the tap that starts it until `end`, which also ends a start that is still on
 * its way. Every logout and every sign-in elsewhere ends it too.
 */
export class Search<Target extends object> {
  /** What is looked for; null while nothing is. */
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

  /** Fails when the server does not begin it. Nothing is left of it then. */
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
      this.end() // perhaps only the reply got lost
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
      // Hidden pages may sleep through their timers.
      if (Date.now() - this.#hiddenSince >= away) this.#left()
      this.#hiddenSince = null
    }
  }

  readonly #left = () => {
    this.end()
    this.#options.onAway?.()
  }

  /** Ends it here. The server knows, or is told elsewhere. */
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
