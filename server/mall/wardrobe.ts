import { DAY } from '../time'

export interface Owned {
  /** Of the ownership, not of the item. */
  id: number
  item: number
  /** Infinity for what was bought for good. */
  until: number
}

/** The decorations that users own, each once. */
export class Wardrobe {
  readonly #owned = new Map<number, Map<number, Owned>>()
  #last = 0

  /** Owned already, it lasts that much longer. 0 days are for good. */
  add(userId: number, item: number, days: number, now: number): Owned {
    const items = this.#owned.get(userId) ?? new Map<number, Owned>()
    this.#owned.set(userId, items)
    const held = items.get(item)
    const start = Math.max(now, held?.until ?? 0)
    const owned = { id: held?.id ?? ++this.#last, item, until: days === 0 ? Infinity : start + days * DAY }
    items.set(item, owned)
    return owned
  }

  of(userId: number, now: number): Owned[] {
    return [...(this.#owned.get(userId)?.values() ?? [])].filter(({ until }) => until > now)
  }
}
