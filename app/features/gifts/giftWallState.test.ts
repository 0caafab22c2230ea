/*
 * Checks the order and the counts of `wallOf` against a small catalogue, with one table row per
 * rule.
 */
import type { GiftItem } from '@contract/records/gifts'
import { expect, test } from 'vitest'
import { wallOf } from './giftWallState'

/**
 * The order matters: gifts with equal counts keep their place in the catalogue, so 5 comes before
 * 9 when both have 0.
 */
const gifts = [5, 7, 9].map((id) => ({ id }) as GiftItem)

test.each<[string, [gift: number, count: number][], [gift: number, count: number][]]>([
  [
    'the most frequent gifts come first',
    [
      [5, 2],
      [9, 7],
    ],
    [
      [9, 7],
      [5, 2],
      [7, 0],
    ],
  ],
  [
    'gifts that the user has not received have the number 0',
    [],
    [
      [5, 0],
      [7, 0],
      [9, 0],
    ],
  ],
  [
    'a gift that is no longer in the catalogue is left out',
    [
      [4, 3],
      [7, 1],
    ],
    [
      [7, 1],
      [5, 0],
      [9, 0],
    ],
  ],
])('on the gift wall, %s', (_, received, shown) => {
  expect(wallOf(gifts, new Map(received)).map(({ gift, count }) => [gift.id, count])).toEqual(shown)
})
