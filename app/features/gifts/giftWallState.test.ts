import type { GiftItem } from '@contract/records/gifts'
import { expect, test } from 'vitest'
import { wallOf } from './giftWallState'

const gifts = [5, 7, 9].map((id) => ({ id }) as GiftItem)

test.each<[string, [gift: number, count: number][], [gift: number, count: number][]]>([
  [
    'the most frequent first',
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
    'nothing received',
    [],
    [
      [5, 0],
      [7, 0],
      [9, 0],
    ],
  ],
  [
    'a gift that is no longer given',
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
])('%s', (_, received, shown) => {
  expect(wallOf(gifts, new Map(received)).map(({ gift, count }) => [gift.id, count])).toEqual(shown)
})
