import { AwardKind } from '@contract/codes'
import type { Account } from '../account'
import type { World } from '../world'

export const awardNames = {
  [AwardKind.COINS]: '金豆',
  [AwardKind.POINTS]: '积分',
  [AwardKind.GIFT]: '礼物',
  [AwardKind.ITEM]: '道具',
  [AwardKind.CHAT_CARD]: '聊天卡',
  [AwardKind.GREETING_CARD]: '搭讪卡',
  [AwardKind.VIDEO_COUPON]: '视频券',
  [AwardKind.MATCH_COUPON]: '匹配券',
}

const counters = {
  [AwardKind.CHAT_CARD]: 'user_chat_card',
  [AwardKind.GREETING_CARD]: 'user_accost_card',
  [AwardKind.VIDEO_COUPON]: 'free_call_video_num',
  [AwardKind.MATCH_COUPON]: 'free_speed_video_num',
} as const

export interface Grant {
  type: (typeof AwardKind)[keyof typeof AwardKind]
  /** How many pieces the user gets; for an item, for how many days. */
  num: number
  /** Which gift or item. */
  id?: number
}

/** Gives a user an award, or something that the user has bought. `tip` is the text in the list of coins or points. */
export function grant(world: World, user: Account, { type, num, id = 0 }: Grant, tip: string): void {
  if (type === AwardKind.COINS) world.ledger.change(user, { coin: num }, tip)
  else if (type === AwardKind.POINTS) world.ledger.change(user, { score: num }, tip)
  else if (type === AwardKind.GIFT) world.knapsack.add(user.id, id, num, world.now())
  else if (type === AwardKind.ITEM) world.wardrobe.add(user.id, id, num, world.now())
  else user[counters[type]] += num
}

/** Gives awards that the user has not asked for. The app shows them in a popup, and reads the balances again. */
export function present(world: World, user: Account, title: string, awards: Grant[]): void {
  for (const award of awards) grant(world, user, award, title)
  const unit = (type: number) => (type === AwardKind.ITEM ? '天' : '')
  const shown = awards.map(({ type, num }) => ({ num, name: unit(type) + awardNames[type] }))
  world.signal(user.id, 'system_award_signal', { title, award: shown })
  world.tellBalance(user.id)
}
