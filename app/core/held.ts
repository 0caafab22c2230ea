import { getObserverTree, makeAutoObservable, observable } from 'mobx'
import { atLogout } from './account'
import { StaleReply } from './net/failures'
import { afterOtherWindow } from './otherWindow'

/** Where a `Held` stores its value. */
interface Place<T> {
  get(): T | null
  set(value: T | null): void
}

/**
 * A value from the server, kept until the logout. If the value changes while a request for it is under way, it is
 * requested again, since the reply may be older than the change. After the user has worked in another window, the value
 * is outdated.
 */
export class Held<T> {
  /** Whether the last request for the value has failed. */
  hasFailed = false
  #freshUntil = 0
  #changes = 0
  #asking: Promise<T> | null = null
  readonly #fetch: () => Promise<T>
  readonly #keptFor: number
  readonly #place: Place<T>

  /**
   * `keptFor`: milliseconds for which the value stays fresh, by default until `outdate`. `place`: where the value is
   * stored, by default in this object.
   */
  constructor(
    fetch: () => Promise<T>,
    keptFor = Infinity,
    place: Place<T> = observable.box<T | null>(null, { deep: false }),
  ) {
    this.#fetch = fetch
    this.#keptFor = keptFor
    this.#place = place
    makeAutoObservable(this, {}, { autoBind: true })
    atLogout(this.clear)
    afterOtherWindow(this.outdate)
  }

  /** Null until the first answer. */
  get value(): T | null {
    return this.#place.get()
  }

  isFresh(): boolean {
    return this.value !== null && Date.now() < this.#freshUntil
  }

  /** The value. It is requested first, unless it is fresh. */
  async get(): Promise<T> {
    return this.isFresh() ? this.value! : this.ask()
  }

  /** Like `get`, for code that shows `value` and `hasFailed`: a failure is not thrown. */
  look(): void {
    this.get().catch(() => {})
  }

  /** Requests the value, even if it is fresh. Callers at the same time share one request. */
  ask(): Promise<T> {
    if (this.#asking) return this.#asking
    const asking = this.#ask().finally(() => {
      if (this.#asking === asking) this.#asking = null
    })
    return (this.#asking = asking)
  }

  /** The value may have changed on the server: the next `get` or `look` requests it. */
  outdate(): void {
    this.#changes++
    this.#freshUntil = 0
  }

  /** The value may have changed on the server: requests it again immediately, if a value is stored here. */
  renew(): void {
    this.outdate()
    if (this.value !== null) this.look()
  }

  take(value: T): void {
    this.#place.set(value)
    this.#freshUntil = Date.now() + this.#keptFor
  }

  /** Changes the stored value, after the server has accepted the change. */
  change(change: (value: T) => T): void {
    this.#changes++
    if (this.value !== null) this.#place.set(change(this.value))
  }

  /**
   * Sends a request that changes the value, and takes over the new value if `valueOf` finds one in the reply. If the
   * value has changed since the request was sent, the reply may be outdated: then the value is requested again.
   */
  async takeReply<Reply>(
    send: () => Promise<Reply>,
    valueOf: (reply: Reply) => T | null | undefined,
  ): Promise<Reply> {
    const [changes, before] = [this.#changes, this.value]
    const reply = await send()
    const value = valueOf(reply)
    if (!value) return reply
    if (changes === this.#changes && before === this.value) this.take(value)
    else this.renew()
    return reply
  }

  clear(): void {
    this.outdate()
    this.#place.set(null)
    this.#asking = null
    this.hasFailed = false
  }

  async #ask(): Promise<T> {
    this.hasFailed = false
    try {
      for (;;) {
        const changes = this.#changes
        const before = this.value
        const value = await this.#fetch()
        if (changes !== this.#changes || before !== this.value) continue
        this.take(value)
        return value
      }
    } catch (error) {
      // A `StaleReply` belongs to an earlier session: in this one, nothing has failed.
      if (!(error instanceof StaleReply)) this.hasFailed = true
      throw error
    }
  }
}

/** One `Held` for each id, for example for each person, post or question. */
export class HeldById<T> {
  readonly #all = new Map<number, Held<T>>()

  constructor(
    private readonly fetch: (id: number) => Promise<T>,
    private readonly keptFor?: number,
  ) {}

  of(id: number): Held<T> {
    const held = this.#all.get(id) ?? new Held(() => this.fetch(id), this.keptFor)
    this.#all.set(id, held)
    return held
  }

  /**
   * All values may have changed on the server. Those on the screen are requested immediately, the others when needed.
   */
  renew(): void {
    for (const held of this.#all.values()) {
      held.outdate()
      if (getObserverTree(held, 'value').observers) held.look()
    }
  }
}
