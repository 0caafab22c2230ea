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
  [1, []],
  [2, []],
  [3, ['gifts']],
  [4, ['items']],
  [5, ['cards and coupons']],
  [6, ['cards and coupons']],
  [7, ['cards and coupons']],
  [8, ['cards and coupons']],
  [9, []],
])('after an award of type %i the app reads %j anew', (type, expected) => {
  renewed.length = 0
  applyAward({ type, num: 1 })
  expect(renewed).toEqual(expected)
})
