import type { UserAccountInfo, UserAccountOther } from '@contract/records/user'
import { expect, test, vi } from 'vitest'
import { GiftManager } from '../gifts/giftManager'
import { ItemManager } from '../mall/itemManager'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { applyAward } from './awards'

const account = { coin: 25, score: 3 } as UserAccountInfo
const counters = { user_chat_card: 1, user_accost_card: 1, free_call_video_num: 1, free_speed_video_num: 1 }

test.each([
  [1, 20, account, { coin: 25 }],
  [2, '0.5', account, { coin: 25 }],
  [3, 1, null, { giftsAreRenewed: true }],
  [4, 7, null, { itemsAreRenewed: true }],
  [5, '2', null, { user_chat_card: 3 }],
  [6, 2, null, { user_accost_card: 3 }],
  [7, 2, null, { free_call_video_num: 3 }],
  [8, 2, null, { free_speed_video_num: 3 }],
  [9, 2, null, {}],
])('an award of type %i, %j pieces', (type, num, account, changed) => {
  UserModel.userAccount = { coin: 5 } as UserAccountInfo
  UserModel.userAccountOther = counters as UserAccountOther
  const renew = vi.spyOn(ItemManager, 'resetOwnData').mockClear()
  const askForGifts = vi.spyOn(Net, 'knapsackOwnGift').mockClear().mockResolvedValue({ list: [] })
  GiftManager.lots.take([])
  applyAward({ type, num, account })
  expect({
    ...UserModel.userAccountOther,
    coin: UserModel.coin,
    itemsAreRenewed: renew.mock.calls.length > 0,
    giftsAreRenewed: askForGifts.mock.calls.length > 0,
  }).toEqual({ ...counters, coin: 5, itemsAreRenewed: false, giftsAreRenewed: false, ...changed })
})
