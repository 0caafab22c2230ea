/*
 * Checks which prizes `prizesOf` keeps, their order and the text of their odds.
 */
import type { BoxInfoItem, BoxInfoRsp, GiftItem } from '@contract/records/gifts'
import { expect, test } from 'vitest'
import { prizesOf } from './blindBoxState'

test('the odds of a blind box list only prizes in the catalogue, with "-" for an unreadable number', () => {
  const gift = (id: number, type = 1) => ({ id, type }) as GiftItem
  const prize = (gift_id: number, rate: string, sort: number) => ({ gift_id, rate, sort }) as BoxInfoItem
  const info = {
    child_data: [
      prize(1, '12.9', 1),
      prize(2, '0.5', 3),
      prize(3, 'x', 2),
      prize(4, '1', 9),
      prize(5, '1', 9),
    ],
  } as BoxInfoRsp
  // Gift 4 is absent and gift 5 has another type, so both drop out although their `sort` is the
  // highest.
  const shown = prizesOf(info, [gift(1), gift(2), gift(3), gift(5, 2)])
  // Ordered by `sort` 3, 2, 1; fractions are cut off, not rounded.
  expect(shown.map(({ gift, rate }) => [gift.id, rate])).toEqual([
    [2, '0'],
    [3, '-'],
    [1, '12'],
  ])
})
