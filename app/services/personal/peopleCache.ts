import { observable } from 'mobx'
import { atLogout } from '@/core/account'

const KEPT = 60_000

/** What the server tells of single people. For a minute nobody has to ask again; what is held stays after that. */
export class PeopleCache<Info extends object> {
  readonly #held = observable(new Map<number, Info>(), { deep: false })
  readonly #fetched = new Map<number, number>()
  /** How often somebody has changed since the start. */
  readonly #changes = new Map<number, number>()

  constructor(private readonly fetch: (userId: number) => Promise<Info>) {
    atLogout(() => {
      this.#held.clear()
      this.#fetched.clear()
    })
  }

  get(userId: number): Info | null {
    return this.#held.get(userId) ?? null
  }

  isFresh(userId: number): boolean {
    const fetched = this.#fetched.get(userId)
    return fetched !== undefined && Date.now() - fetched < KEPT
  }

  /** Asks the server, and once more where a change has overtaken its answer. */
  async ask(userId: number): Promise<Info> {
    for (;;) {
      const changes = this.#changes.get(userId)
      const info = await this.fetch(userId)
      if (changes !== this.#changes.get(userId)) continue
      this.#held.set(userId, info)
      this.#fetched.set(userId, Date.now())
      return info
    }
  }

  /** Changes fields of what is held, after the server has taken the change. */
  change(userId: number, fields: Partial<Info>): void {
    const info = this.#held.get(userId)
    if (info) this.#held.set(userId, { ...info, ...fields })
    this.#count(userId)
  }

  /** The next one to look asks the server again. */
  expire(userId: number): void {
    this.#fetched.delete(userId)
    this.#count(userId)
  }

  #count(userId: number): void {
    this.#changes.set(userId, (this.#changes.get(userId) ?? 0) + 1)
  }
}
