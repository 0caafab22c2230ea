import type { UserAccountInfo, UserAccountOther } from '@contract/records/user'
import { GiftManager } from '../gifts/giftManager'
import { ItemManager } from '../mall/itemManager'
import { UserModel } from '../mine/userModel'
import { UserStatusManager } from '../mine/userStatusManager'

/** What an award can be; `System` has its words and pictures. */
const GIFT = 3
const ITEM = 4
const counters: Record<number, keyof UserAccountOther> = {
  5: 'user_chat_card',
  6: 'user_accost_card',
  7: 'free_call_video_num',
  8: 'free_speed_video_num',
}

export interface Award {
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
  if (type === GIFT) GiftManager.resetKnapsack()
  if (type === ITEM) ItemManager.resetOwnData()
}

/** Something was paid or given, but its reply got lost: whatever it may have changed is read anew. */
export function readBalances(): void {
  UserStatusManager.resetAccountInfoNow()
  UserStatusManager.resetAccountOtherInfo()
  ItemManager.resetOwnData()
  GiftManager.resetKnapsack()
}
