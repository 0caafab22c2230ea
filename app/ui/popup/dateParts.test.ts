import { expect, test } from 'vitest'
import { limited } from './dateParts'

const today = { year: 2026, month: 7, day: 15 }

test.each([
  ['keeps a possible date', [1998, 5, 20], [1998, 5, 20]],
  ['changes 31 April to 30 April', [1998, 4, 31], [1998, 4, 30]],
  ['changes 31 February to 28 February', [1998, 2, 31], [1998, 2, 28]],
  ['changes 31 February to 29 February in a leap year', [2000, 2, 31], [2000, 2, 29]],
  ['changes 31 February to 28 February in 1900, which was no leap year', [1900, 2, 31], [1900, 2, 28]],
  ['changes a future month to the current one', [2026, 12, 10], [2026, 7, 10]],
  ['changes a future day to today', [2026, 7, 31], [2026, 7, 15]],
  ['changes a year before 1900 to 1900', [1880, 3, 1], [1900, 3, 1]],
])('the date picker %s', (_, [year, month, day], [y, m, d]) => {
  expect(limited({ year, month, day }, today)).toEqual({ year: y, month: m, day: d })
})
