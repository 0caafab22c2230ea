import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { StaleReply } from '@/core/net/failures'

/**
 * Something that the server tells of the signed-in user, held until he signs out. What this device changes goes into
 * it. A change that comes while the server is being asked has it asked again, so that no older answer undoes it.
 */
export class Held<T> {
  /** Null until the first answer. */
  value: T | null = null
  /** The last try to get it has failed. */
  hasFailed = false
  #freshUntil = 0
  #changes = 0
  #asking: Promise<T> | null = null
  readonly #fetch: () => Promise<T>
  readonly #keptFor: number

  /** Without a time it is kept until somebody knows better. */
  constructor(fetch: () => Promise<T>, keptFor = Infinity) {
    this.#fetch = fetch
    this.#keptFor = keptFor
    makeAutoObservable(this, { value: observableRef }, { autoBind: true })
    atLogout(this.clear)
  }

  /** What is held, as long as it is fresh. */
  async get(): Promise<T> {
    return this.value !== null && Date.now() < this.#freshUntil ? this.value : this.ask()
  }

  /** Asks the server in any case. Who asks at the same time shares the answer. */
  ask(): Promise<T> {
    if (this.#asking) return this.#asking
    const asking = this.#ask().finally(() => {
      if (this.#asking === asking) this.#asking = null
    })
    return (this.#asking = asking)
  }

  /** It has changed at the server. Whatever shows it gets the new state at once. */
  renew(): void {
    this.#changes++
    this.#freshUntil = 0
    // Who opens it next asks again.
    if (this.value !== null) this.ask().catch(() => {})
  }

  take(value: T): void {
    this.value = value
    this.#freshUntil = Date.now() + this.#keptFor
  }

  /** After the server has taken the change. */
  change(change: (value: T) => T): void {
    this.#changes++
    if (this.value !== null) this.take(change(this.value))
  }

  clear(): void {
    this.#changes++
    this.value = this.#asking = null
    this.hasFailed = false
    this.#freshUntil = 0
  }

  async #ask(): Promise<T> {
    this.hasFailed = false
    try {
      for (;;) {
        const changes = this.#changes
        const value = await this.#fetch()
        if (changes !== this.#changes) continue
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
