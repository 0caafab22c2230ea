import type { GiftItem, KnapsackOwnGiftItem } from '@contract/records/gifts'
import { parseTime } from '@/core/time'

/** Several pieces of one gift that the user got together, and that expire together. */
type Lot = KnapsackOwnGiftItem

/** Whether a lot can still be used. Without a readable date, it counts as expired. */
const isValid = ({ expire_time }: Lot, now: number) => (parseTime(expire_time)?.getTime() ?? -1) >= now

/** The gifts of the catalogue that the user owns, each with its pieces. */
export function ownedGifts(catalogue: readonly GiftItem[], lots: readonly Lot[], now: number): GiftItem[] {
  const pieces = new Map<number, number>()
  for (const lot of lots)
    if (isValid(lot, now)) pieces.set(lot.gift_id, (pieces.get(lot.gift_id) ?? 0) + lot.num)
  return catalogue
    .filter(({ id, gift_type }) => gift_type !== BLIND_BOX && (pieces.get(id) ?? 0) > 0)
    .map((gift) => ({ ...gift, knapsack_num: pieces.get(gift.id)! }))
}

/** The lots after `num` pieces of a gift were given. The first lots are used up first, and stay with 0 pieces. */
export function withoutPieces(lots: readonly Lot[], giftId: number, num: number, now: number): Lot[] {
  let left = num
  return lots.map((lot) => {
    if (lot.gift_id !== giftId || !isValid(lot, now)) return lot
    const taken = Math.min(lot.num, left)
    left -= taken
    return { ...lot, num: lot.num - taken }
  })
}

/** `gift_type` of a gift whose content the server draws. */
export const BLIND_BOX = 2
