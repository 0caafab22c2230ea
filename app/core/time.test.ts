import { expect, test } from 'vitest'
import { dayStamp, formatDate, parseTime } from './time'

test.each([
  ['2024-05-01 12:30:00', new Date(2024, 4, 1, 12, 30)],
  ['2024-05-01T12:30:05.1239', new Date(2024, 4, 1, 12, 30, 5, 123)],
  ['2024-05-01', new Date(2024, 4, 1)],
  ['2024-05-01T12:30:00Z', new Date(Date.UTC(2024, 4, 1, 12, 30))],
  ['2024-05-01 12:30:00+08:00', new Date(Date.UTC(2024, 4, 1, 4, 30))],
  ['2024-05-01T12:30:00-0330', new Date(Date.UTC(2024, 4, 1, 16, 0))],
  ['2024-02-29', new Date(2024, 1, 29)],
  ['2023-02-29', null],
  ['0000-00-00 00:00:00', null],
  ['2024-05-01 25:00:00', null],
  ['yesterday', null],
  ['', null],
  [null, null],
])('the time %j is read as %j', (text, time) => {
  expect(parseTime(text)).toEqual(time)
})

test('the year 1 is not read as 1901', () => {
  expect(parseTime('0001-01-01 00:00:00')?.getFullYear()).toBe(1)
})

test('a date is written in local time, as text and as number', () => {
  const lateEvening = new Date(2026, 0, 9, 23, 59)
  expect(formatDate(lateEvening)).toBe('2026-01-09')
  expect(dayStamp(lateEvening)).toBe(20260109)
})
