import { getObserverTree, makeAutoObservable, observable } from 'mobx'
import { atLogout } from './account'
import { StaleReply } from './net/failures'
import { afterOtherWindow } from './otherWindow'

/** Where a value lies. */
interface Place<T> {
  get(): T | null
  set(value: T | null): void
}

/**
 * Something that the server tells of the signed-in user, held until he signs out. What this device changes goes into
 * it. A change that comes while the server is being asked has it asked again, so that no older answer undoes it. What
 * was done in another window is not known here: then all of it is out of date.
 */
export class Held<T> {
  /** The last try to get it has failed. */
  hasFailed = false
  #freshUntil = 0
  #changes = 0
  #asking: Promise<T> | null = null
  readonly #fetch: () => Promise<T>
  readonly #keptFor: number
  readonly #place: Place<T>

  /** Without a time it is kept until somebody knows better, and without a place it lies here. */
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

  /** What is held, as long as it is fresh. */
  async get(): Promise<T> {
    return this.isFresh() ? this.value! : this.ask()
  }

  /** Somebody looks at it: the server is asked unless it is fresh. `hasFailed` tells where that was in vain. */
  look(): void {
    this.get().catch(() => {})
  }

  /** Asks the server in any case. Who asks at the same time shares the answer. */
  ask(): Promise<T> {
    if (this.#asking) return this.#asking
    const asking = this.#ask().finally(() => {
      if (this.#asking === asking) this.#asking = null
    })
    return (this.#asking = asking)
  }

  /** It has changed at the server: the next look asks. */
  outdate(): void {
    this.#changes++
    this.#freshUntil = 0
  }

  /** It has changed at the server. Whatever shows it gets the new state at once. */
  renew(): void {
    this.outdate()
    if (this.value !== null) this.look()
  }

  take(value: T): void {
    this.#place.set(value)
    this.#freshUntil = Date.now() + this.#keptFor
  }

  /** After the server has taken the change. */
  change(change: (value: T) => T): void {
    this.#changes++
    if (this.value !== null) this.#place.set(change(this.value))
  }

  /**
   * Sends what changes it, and takes over what the reply says of it, if anything. Where it has changed since the request
   * was sent, the reply may be older than what is held: then it is asked for anew.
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
      // An earlier account's answer says nothing to this one.
      if (!(error instanceof StaleReply)) this.hasFailed = true
      throw error
    }
  }
}

/** What the server tells of each of many: people, posts, questions. */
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

  /** All have changed at the server. Whatever is on a page gets the new state at once. */
  renew(): void {
    for (const held of this.#all.values()) {
      held.outdate()
      if (getObserverTree(held, 'value').observers) held.look()
    }
  }
}
