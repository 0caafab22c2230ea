import { AwardKind } from '@contract/codes'
import { expect, test, vi } from 'vitest'
import { applyAward } from './awards'

const renewed = vi.hoisted(() => [] as string[])
const renews = vi.hoisted(() => (what: string) => () => void renewed.push(what))
vi.mock('../gifts/giftManager', () => ({ GiftManager: { resetKnapsack: renews('gifts') } }))
vi.mock('../mall/itemManager', () => ({ ItemManager: { resetOwnData: renews('items') } }))
vi.mock('../mine/userStatusManager', () => ({
  UserStatusManager: { resetAccountOtherInfo: renews('cards and coupons') },
}))

test.each([
  [AwardKind.COINS, []],
  [AwardKind.POINTS, []],
  [AwardKind.GIFT, ['gifts']],
  [AwardKind.ITEM, ['items']],
  [AwardKind.CHAT_CARD, ['cards and coupons']],
  [AwardKind.GREETING_CARD, ['cards and coupons']],
  [AwardKind.VIDEO_COUPON, ['cards and coupons']],
  [AwardKind.MATCH_COUPON, ['cards and coupons']],
  [9, []],
])('after an award of type %i, the app loads %j again', (type, expected) => {
  renewed.length = 0
  applyAward({ type, num: 1 })
  expect(renewed).toEqual(expected)
})
