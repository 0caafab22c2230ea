/*
 * Checks `informationOf` by joining its texts with spaces, so one comparison covers both content
 * and order.
 */
import { expect, test } from 'vitest'
import { informationOf } from './informationOf'

/**
 * Zero stands for a choice not made. The other cases copy this record and override only the fields
 * they are about.
 */
const nothing = { show_number: '26117111', city: '', work: 0, weight: 0, height: 0, constellation: 0 }

test.each([
  ['dashes for what is not known', nothing, '26117111 -- -- -- -- --'],
  [
    'everything that is known',
    { ...nothing, city: '成都', work: 17, weight: 15, height: 30, constellation: 12 },
    '26117111 成都 其它职业 50kg 170cm 射手座',
  ],
  [
    'the first choice of each list',
    { ...nothing, work: 1, weight: 1, height: 1, constellation: 1 },
    '26117111 -- 销售 36kg 141cm 摩羯座',
  ],
])('the information about a person shows %s', (_, user, shown) => {
  expect(informationOf(user).join(' ')).toBe(shown)
})
