import { atLogout } from '@/core/account'

const KEPT = 300_000

/** What the server tells of single things. For five minutes nobody has to ask again. */
export class KeptById<T> {
  readonly #held = new Map<number, { value: T; askedAt: number }>()

  constructor(private readonly fetch: (id: number) => Promise<T>) {
    atLogout(() => this.#held.clear())
  }

  async get(id: number): Promise<T> {
    const held = this.#held.get(id)
    const askedAt = Date.now()
    if (held && askedAt - held.askedAt < KEPT) return held.value
    const value = await this.fetch(id)
    this.#held.set(id, { value, askedAt })
    return value
  }

  forget(id: number): void {
    this.#held.delete(id)
  }
}
