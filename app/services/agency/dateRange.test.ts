import { expect, test } from 'vitest'
import { nameOf, objectionTo } from './dateRange'

const TODAY = '2026-03-01'
const FUTURE = '开始时间不能大于当前时间'
const REVERSED = '开始时间不能大于结束时间'

test.each([
  ['2026-03-01', '2026-03-01', undefined],
  ['2026-02-28', '2026-03-01', undefined],
  ['1900-01-01', '2026-03-01', undefined],
  ['2026-02-28', '2026-02-28', undefined],
  ['2025-12-31', '2026-01-01', undefined],
  ['2026-03-01', '2026-02-28', REVERSED],
  ['2026-01-01', '2025-12-31', REVERSED],
  ['2026-03-02', '2026-03-02', FUTURE],
  ['2026-03-02', '2026-03-01', FUTURE],
])('on 1 March 2026, the range from %s to %s gets the objection: %s', (start, end, objection) => {
  expect(objectionTo({ start, end }, TODAY)).toBe(objection)
})

test.each([
  ['2026-01-05', '2026-01-07', '15至17'],
  ['2025-12-31', '2026-10-01', '1231至101'],
])('the range from %s to %s is called %s', (start, end, name) => {
  expect(nameOf({ start, end })).toBe(name)
})
