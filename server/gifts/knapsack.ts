import { DAY } from '../time'

/** Pieces of one gift that a user got together, and that expire together. */
interface Lot {
  gift: number
  num: number
  until: number
}

const KEPT = 30 * DAY

/** The gifts that users own and have not given yet. */
export class Knapsack {
  readonly #lots = new Map<number, Lot[]>()

  add(userId: number, gift: number, num: number, now: number): void {
    this.#lots.set(userId, [...this.lotsOf(userId, now), { gift, num, until: now + KEPT }])
  }

  /** The gifts that have not expired. Those that expire next come first. */
  lotsOf(userId: number, now: number): Lot[] {
    return (this.#lots.get(userId) ?? []).filter(({ until }) => until > now).sort((a, b) => a.until - b.until)
  }

  /** Takes `num` pieces, the oldest first. False if there are fewer: then nothing is taken. */
  take(userId: number, gift: number, num: number, now: number): boolean {
    const lots = this.lotsOf(userId, now)
    const owned = lots.filter((lot) => lot.gift === gift).reduce((sum, lot) => sum + lot.num, 0)
    if (owned < num) return false
    let left = num
    for (const lot of lots) {
      if (lot.gift !== gift) continue
      const taken = Math.min(lot.num, left)
      lot.num -= taken
      left -= taken
    }
    this.#lots.set(
      userId,
      lots.filter((lot) => lot.num > 0),
    )
    return true
  }
}
