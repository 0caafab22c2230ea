import { Changed } from '@contract/codes'
import type { Account } from '../account'
import { DAY } from '../time'
import type { World } from '../world'
import { items, slots } from './items'

export interface Owned {
  /** Of the ownership, not of the item. */
  id: number
  item: number
  /** Infinity for what was bought for good. */
  until: number
}

/** The last day counts in full. */
const endOfDay = (time: number) => new Date(time).setHours(23, 59, 59, 0)

/** The decorations that users own, each once, and wear until they run out. */
export class Wardrobe {
  readonly #owned = new Map<number, Map<number, Owned>>()
  #last = 0

  constructor(private readonly world: World) {}

  /** Owned already, it lasts that much longer. 0 days are for good. */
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

  /** Puts something on in place of what was worn. False when the user does not have it any more. */
  wear(user: Account, ownedId: number): boolean {
    const owned = this.of(user.id, this.world.now()).find(({ id }) => id === ownedId)
    const slot = slots.find((slot) => items[slot].some(({ id }) => id === owned?.item))
    if (!owned || !slot) return false
    user[slot] = owned.item
    return true
  }

  /** All that a user owns for some time runs out now. */
  expire(userId: number): void {
    for (const owned of this.of(userId, 0)) if (owned.until !== Infinity) owned.until = 0
    this.undress()
  }

  /** What has run out comes off. */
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
