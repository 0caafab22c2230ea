import { AwardKind } from '@contract/codes'
import type { UserAccountInfo, UserAccountOther } from '@contract/records/user'
import { GiftManager } from '../gifts/giftManager'
import { ItemManager } from '../mall/itemManager'
import { UserModel } from '../mine/userModel'
import { UserStatusManager } from '../mine/userStatusManager'

const counters: Record<number, keyof UserAccountOther> = {
  [AwardKind.CHAT_CARD]: 'user_chat_card',
  [AwardKind.GREETING_CARD]: 'user_accost_card',
  [AwardKind.VIDEO_COUPON]: 'free_call_video_num',
  [AwardKind.MATCH_COUPON]: 'free_speed_video_num',
}

export interface Award {
  /** An `AwardKind`; `System` has its words and pictures. */
  type: number
  num: number | string
  /** The balances afterwards, where the reply has them. */
  account?: UserAccountInfo | null
}

/** Takes over what an award that the server has just given changes, whatever is on the screen by now. */
export function applyAward({ type, num, account }: Award): void {
  if (account) UserModel.userAccount = account
  const counter = counters[type]
  const held = UserModel.userAccountOther
  if (counter && held)
    UserModel.userAccountOther = { ...held, [counter]: Number(held[counter]) + (Number(num) || 0) }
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
