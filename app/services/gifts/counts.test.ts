import type { GiftItem } from '@contract/records/gifts'
import { expect, test } from 'vitest'
import { countsFor } from './counts'

test.each([
  [null, []],
  [0, []],
  [1, [1]],
  [65, [1, 10, 30]],
  [66, [1, 10, 30, 66]],
  [9999, [1, 10, 30, 66, 188, 520, 1314, 3344]],
])('if the limit of a gift is %s, the user can choose to give %j pieces', (most, counts) => {
  const gift = most === null ? null : ({ limit_send_num: most } as GiftItem)
  expect(countsFor(gift).map(({ num }) => num)).toEqual(counts)
})
