import { AwardKind } from '@contract/codes'
import type { UserAccountInfo } from '@contract/records/user'
import { GiftManager } from '../gifts/giftManager'
import { ItemManager } from '../mall/itemManager'
import { UserStatusManager } from '../mine/userStatusManager'

/** Cards and coupons, of which the user has a number. */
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

/** Sends what spends or earns. Takes over the balance that the reply tells, or reads it anew where that may be old. */
export const withAccount = <Reply extends { account?: UserAccountInfo | null }>(
  send: () => Promise<Reply>,
): Promise<Reply> => UserStatusManager.account.takeReply(send, ({ account }) => account)

/** Has the app show what an award has brought besides coins and points, whatever is on the screen by now. */
export function applyAward({ type }: Award): void {
  if (COUNTED.includes(type)) UserStatusManager.resetAccountOtherInfo()
  if (type === AwardKind.GIFT) GiftManager.resetKnapsack()
  if (type === AwardKind.ITEM) ItemManager.resetOwnData()
}

/** Something was paid or given, but its reply got lost: whatever it may have changed is read anew. */
export function readBalances(): void {
  UserStatusManager.resetAccountInfoNow()
  UserStatusManager.resetAccountOtherInfo()
  ItemManager.resetOwnData()
  GiftManager.resetKnapsack()
}
