import { Changed } from '@contract/codes'
import type { Account } from '../account'
import { DAY } from '../time'
import type { World } from '../world'
import { items, slots } from './items'

export interface Owned {
  /** Identifies this entry. The id of the item itself is `item`. */
  id: number
  item: number
  /** Infinity for what was bought for good. */
  until: number
}

/** Items expire at the end of their last day. */
const endOfDay = (time: number) => new Date(time).setHours(23, 59, 59, 0)

/** The avatar frames and chat bubbles that users own, until they expire. */
export class Wardrobe {
  readonly #owned = new Map<number, Map<number, Owned>>()
  #last = 0

  constructor(private readonly world: World) {}

  /** Gives a user an item for some days; 0 means for good. If the user already has the item, the days are added. */
  add(userId: number, item: number, days: number, now: number): Owned {
    const wardrobe = this.#owned.get(userId) ?? new Map<number, Owned>()
    this.#owned.set(userId, wardrobe)
    const held = wardrobe.get(item)
    const start = Math.max(now, held?.until ?? 0)
    const owned = {
      id: held?.id ?? ++this.#last,
      item,
      until: days === 0 || start === Infinity ? Infinity : endOfDay(start + days * DAY),
    }
    wardrobe.set(item, owned)
    return owned
  }

  hasForGood(userId: number, item: number): boolean {
    return this.#owned.get(userId)?.get(item)?.until === Infinity
  }

  of(userId: number, now: number): Owned[] {
    return [...(this.#owned.get(userId)?.values() ?? [])].filter(({ until }) => until > now)
  }

  /**
   * Puts an item on, in place of the worn one of its kind. False if the user does not own it, for example since it has
   * expired.
   */
  wear(user: Account, ownedId: number): boolean {
    const owned = this.of(user.id, this.world.now()).find(({ id }) => id === ownedId)
    const slot = slots.find((slot) => items[slot].some(({ id }) => id === owned?.item))
    if (!owned || !slot) return false
    user[slot] = owned.item
    return true
  }

  /** For `/dev`: all items of a user expire immediately, except those that were bought for good. */
  expire(userId: number): void {
    for (const owned of this.of(userId, 0)) if (owned.until !== Infinity) owned.until = 0
    this.undress()
  }

  /** Takes off the items that have expired. */
  undress(): void {
    for (const [userId, owned] of this.#owned) {
      const user = this.world.accounts.get(userId)!
      const off = slots.filter((slot) => (owned.get(user[slot])?.until ?? Infinity) <= this.world.now())
      if (off.length === 0) continue
      for (const slot of off) user[slot] = 0
      const data = Object.fromEntries(off.map((slot) => [slot, 0]))
      this.world.signal(userId, 'user_change_signal', { type: Changed.PROFILE, data })
    }
  }
}
