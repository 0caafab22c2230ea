import type { GiftItem, KnapsackOwnGiftItem } from '@contract/records/gifts'
import { expect, test } from 'vitest'
import { BLIND_BOX, ownedGifts, withoutPieces } from './knapsack'

const now = new Date(2026, 0, 10).getTime()
const lot = (num: number, expire_time = '2026-01-10 00:00:00'): KnapsackOwnGiftItem => ({
  gift_id: 7,
  expire_time,
  num,
})
const old = lot(9, '2026-01-09 23:59:59')
const gift = (id: number, gift_type = 1) => ({ id, gift_type }) as GiftItem

test.each([
  ['are taken from the first lot', [lot(3), lot(4)], 2, [1, 4]],
  ['can use up the first lot', [lot(3), lot(4)], 3, [0, 4]],
  ['are taken from the second lot if the first is used up', [lot(3), lot(4)], 5, [0, 2]],
  ['leave no lot below zero', [lot(3), lot(4)], 9, [0, 0]],
  ['are not taken from an expired lot', [old, lot(4)], 3, [9, 1]],
])('gifts from the knapsack %s', (_, lots, num, left) => {
  expect(withoutPieces(lots, 7, num, now).map(({ num }) => num)).toEqual(left)
})

test.each([
  ['the pieces of all lots are added up', [lot(3), lot(4)], 7],
  ['an expired lot does not count', [old, lot(4)], 4],
  ['a lot without a readable date does not count', [lot(3, ''), lot(1)], 1],
  ['an empty lot is not shown', [lot(0)], undefined],
])('in the knapsack, %s', (_, lots, num) => {
  const owned = ownedGifts([gift(5), gift(7), gift(8, BLIND_BOX)], [...lots, { ...lot(2), gift_id: 8 }], now)
  expect(owned.map(({ id, knapsack_num }) => [id, knapsack_num])).toEqual(num ? [[7, num]] : [])
})
