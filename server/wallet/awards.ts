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

export const awardNames = {
  [Award.COINS]: '金豆',
  [Award.POINTS]: '积分',
  [Award.GIFT]: '礼物',
  [Award.ITEM]: '道具',
  [Award.CHAT_CARD]: '聊天卡',
  [Award.GREETING_CARD]: '搭讪卡',
  [Award.VIDEO_COUPON]: '视频券',
  [Award.MATCH_COUPON]: '匹配券',
}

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

/** Gives awards that the user has not asked for: an envelope tells of them, and the app reads its balances anew. */
export function present(world: World, user: Account, title: string, awards: Grant[]): void {
  for (const award of awards) grant(world, user, award, title)
  const shown = awards.map(({ type, num }) => ({ num, name: awardNames[type] }))
  world.signal(user.id, 'system_award_signal', { title, award: shown })
  world.tellBalance(user.id)
}
