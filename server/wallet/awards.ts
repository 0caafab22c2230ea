import type { Account } from '../account'
import type { World } from '../world'

/** What an award can be, by the number that travels. */
export const Award = {
  COINS: 1,
  POINTS: 2,
  GIFT: 3,
  ITEM: 4,
  CHAT_CARD: 5,
  GREETING_CARD: 6,
  VIDEO_COUPON: 7,
  MATCH_COUPON: 8,
} as const

const counters = {
  [Award.CHAT_CARD]: 'user_chat_card',
  [Award.GREETING_CARD]: 'user_accost_card',
  [Award.VIDEO_COUPON]: 'free_call_video_num',
  [Award.MATCH_COUPON]: 'free_speed_video_num',
} as const

export interface Grant {
  type: (typeof Award)[keyof typeof Award]
  /** Pieces; days for an item. */
  num: number
  /** Which gift or item. */
  id?: number
}

/** Gives a user what he has won, earned or bought. The tip is what the ledger says of coins and points. */
export function grant(world: World, user: Account, { type, num, id = 0 }: Grant, tip: string): void {
  if (type === Award.COINS) world.ledger.change(user, { coin: num }, tip)
  else if (type === Award.POINTS) world.ledger.change(user, { score: num }, tip)
  else if (type === Award.GIFT) world.knapsack.add(user.id, id, num, world.now())
  else if (type === Award.ITEM) world.wardrobe.add(user.id, id, num, world.now())
  else user[counters[type]] += num
}
