interface Options<T> {
  ask(): Promise<T>
  /** How long an answer is good for, in milliseconds. */
  kept: number
  take(value: T): void
  /** What is held now. A change while an answer is on its way is newer than that answer. */
  held?(): unknown
}

/** Something that the server knows and that is asked for when somebody looks, unless it is fresh. The newest answer wins. */
export class Refreshed<T> {
  #askedAt = 0
  #count = 0
  /** It has changed at the server, and no answer has come since. */
  #isBehind = false

  constructor(private readonly options: Options<T>) {}

  look(): void {
    if (Date.now() - this.#askedAt >= this.options.kept) void this.#fetch()
  }

  /** The next look asks the server. */
  outdate(): void {
    this.#askedAt = 0
  }

  /** It has changed: asks at once. */
  renew(): void {
    this.#isBehind = true
    this.outdate()
    this.look()
  }

  /** Asks again where a change is known of, but the answer that tells it got lost. */
  catchUp(): void {
    if (this.#isBehind) this.look()
  }

  async #fetch(): Promise<void> {
    const { ask, take, held } = this.options
    const number = ++this.#count
    const before = held?.()
    this.#askedAt = Date.now()
    try {
      const value = await ask()
      if (number !== this.#count) return
      if (held?.() !== before) return await this.#fetch()
      this.#isBehind = false
      take(value)
    } catch {
      if (number === this.#count) this.outdate()
    }
  }
}
