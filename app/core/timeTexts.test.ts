import { describe, expect, test } from 'vitest'
import {
  birthdayToAge,
  chatDayDistance,
  chatDayDistanceSimple,
  dayDistance,
  dayDistance2,
  formatSecond,
  localText,
  secondToMS,
  timeDistance,
} from './timeTexts'

const now = new Date(2024, 2, 1, 10, 0, 0)

/** The time `seconds` before `now`, as a text. */
const ago = (seconds: number) => new Date(now.getTime() - seconds * 1000).toISOString()

test.each([
  [new Date(2024, 2, 1, 8, 5), '08:05', '08:05'],
  [new Date(2024, 1, 29, 23, 59), '昨天 23:59', '昨天 23:59'],
  [new Date(2024, 1, 28, 8, 5), '2月28日 08:05', '2月28日 '],
  [new Date(2023, 2, 1, 8, 7), '2023年3月1日 08:07', '3月1日 '],
])('on 1 March 2024, a message from %j is labelled "%s", or in short "%s"', (time, label, simple) => {
  expect(chatDayDistance(time, now)).toBe(label)
  expect(chatDayDistanceSimple(time, now)).toBe(simple)
})

test.each([
  [ago(-300), '刚刚'],
  [ago(60), '刚刚'],
  [ago(61), '1分钟前'],
  [ago(3599), '59分钟前'],
  [ago(3600), '1小时前'],
  [ago(86_400), '1天前'],
  [ago(30 * 86_400), '30天前'],
  [ago(90 * 86_400), '30天前'],
  ['', '30天前'],
])('on 1 March 2024, the time %j is shown as %s', (text, words) => {
  expect(timeDistance(text, now)).toBe(words)
})

test.each([
  [now.toISOString(), '2024-03-01 10:00:00'],
  ['2024-03-01 10:00:00', '2024-03-01 10:00:00'],
  ['03-01 10:00', '03-01 10:00'],
  ['', ''],
])('the time %j is shown in full as "%s"', (text, shown) => {
  expect(localText(text)).toBe(shown)
})

test('the days since or until a time are rounded down', () => {
  const almostThreeDays = 3 * 86_400 - 1
  expect(dayDistance(ago(almostThreeDays), now)).toBe('2')
  expect(dayDistance2(ago(-almostThreeDays), now)).toBe('2')
  expect(dayDistance2(ago(1), now)).toBe('0')
  expect([dayDistance('', now), dayDistance2('', now)]).toEqual(['--', '--'])
})

describe('durations', () => {
  test.each([
    [0, '0', '00:00'],
    [5, '5秒', '00:05'],
    [60, '1分', '01:00'],
    [61, '1分1秒', '01:01'],
    [3600, '1小时', '60:00'],
    [3659, '1小时', '60:59'],
    [3725, '1小时2分', '62:05'],
  ])('%i seconds are shown as %s, and on the clock of a call as %s', (seconds, words, clock) => {
    expect(formatSecond(seconds)).toBe(words)
    expect(secondToMS(seconds)).toBe(clock)
  })
})

test.each([
  ['2000-12-31', '24'],
  ['1924-01-01', '100'],
  ['1923-01-01', '50'],
  ['2025-01-01', '30'],
  ['', '26'],
])('in 2024, the birthday %j is shown as the age %s', (birthday, age) => {
  expect(birthdayToAge(birthday, now)).toBe(age)
})
