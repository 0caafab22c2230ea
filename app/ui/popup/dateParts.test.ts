import { expect, test } from 'vitest'
import { limited } from './dateParts'

const today = { year: 2026, month: 7, day: 15 }

test.each([
  ['a day that every month has', [1998, 5, 20], [1998, 5, 20]],
  ['a short month', [1998, 4, 31], [1998, 4, 30]],
  ['February', [1998, 2, 31], [1998, 2, 28]],
  ['a leap year', [2000, 2, 31], [2000, 2, 29]],
  ['a century without leap day', [1900, 2, 31], [1900, 2, 28]],
  ['a month still to come', [2026, 12, 10], [2026, 7, 10]],
  ['a day still to come', [2026, 7, 31], [2026, 7, 15]],
  ['a year before the first', [1880, 3, 1], [1900, 3, 1]],
])('the picker stays within the calendar: %s', (_, [year, month, day], [y, m, d]) => {
  expect(limited({ year, month, day }, today)).toEqual({ year: y, month: m, day: d })
})
