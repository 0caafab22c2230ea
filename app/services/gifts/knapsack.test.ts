import type { GiftItem, KnapsackOwnGiftItem } from '@contract/records/gifts'
import { expect, test } from 'vitest'
import { ownedGifts, withoutPieces } from './knapsack'

const now = new Date(2026, 0, 10).getTime()
const lot = (num: number, expire_time = '2026-01-10 00:00:00'): KnapsackOwnGiftItem => ({
  gift_id: 7,
  expire_time,
  num,
})
const old = lot(9, '2026-01-09 23:59:59')
const gift = (id: number, gift_type = 1) => ({ id, gift_type }) as GiftItem

test.each([
  ['less than the first lot', [lot(3), lot(4)], 2, [1, 4]],
  ['the first lot', [lot(3), lot(4)], 3, [0, 4]],
  ['more than the first lot', [lot(3), lot(4)], 5, [0, 2]],
  ['more than there is', [lot(3), lot(4)], 9, [0, 0]],
  ['what has run out stays', [old, lot(4)], 3, [9, 1]],
])('giving from the knapsack: %s', (_, lots, num, left) => {
  expect(withoutPieces(lots, 7, num, now).map(({ num }) => num)).toEqual(left)
})

test.each([
  ['lots add up', [lot(3), lot(4)], 7],
  ['expired ones do not count', [old, lot(4)], 4],
  ['nor do those without a readable date', [lot(3, ''), lot(1)], 1],
  ['an empty lot is none', [lot(0)], undefined],
])('what the user owns: %s', (_, lots, num) => {
  const owned = ownedGifts([gift(5), gift(7), gift(8, 2)], [...lots, { ...lot(2), gift_id: 8 }], now)
  expect(owned.map(({ id, knapsack_num }) => [id, knapsack_num])).toEqual(num ? [[7, num]] : [])
})
