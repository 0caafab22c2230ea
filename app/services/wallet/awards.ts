import { AwardKind } from '@contract/codes'
import type { UserAccountInfo } from '@contract/records/user'
import { GiftManager } from '../gifts/giftManager'
import { ItemManager } from '../mall/itemManager'
import { UserStatusManager } from '../mine/userStatusManager'

/** Awards of cards and coupons. */
const COUNTED: number[] = [
  AwardKind.CHAT_CARD,
  AwardKind.GREETING_CARD,
  AwardKind.VIDEO_COUPON,
  AwardKind.MATCH_COUPON,
]

export interface Award {
  /** An `AwardKind`; `System` has its words and pictures. */
  type: number
  num: number | string
}

/**
 * Sends a request that spends or earns coins or points, and takes over the balance in its reply. If the balance has
 * changed meanwhile, the reply may be outdated: then the balance is fetched.
 */
export const withAccount = <Reply extends { account?: UserAccountInfo | null }>(
  send: () => Promise<Reply>,
): Promise<Reply> => UserStatusManager.account.takeReply(send, ({ account }) => account)

/** Fetches what an award has changed: cards, coupons, gifts or items. Coins and points are handled by `withAccount`. */
export function applyAward({ type }: Award): void {
  if (COUNTED.includes(type)) UserStatusManager.resetAccountOtherInfo()
  if (type === AwardKind.GIFT) GiftManager.resetKnapsack()
  if (type === AwardKind.ITEM) ItemManager.resetOwnData()
}

/** Fetches the user's balances, gifts and items again. Needed if they may have changed, and no reply says how. */
export function readBalances(): void {
  UserStatusManager.resetAccountInfoNow()
  UserStatusManager.resetAccountOtherInfo()
  ItemManager.resetOwnData()
  GiftManager.resetKnapsack()
}
