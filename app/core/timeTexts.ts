import { today } from './day'
import { dayStamp, formatDateTime, parseTime, twoDigits } from './time'

const SECOND = 1000
const DAY = 86_400 * SECOND

const clock = (time: Date) => `${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`
const monthAndDay = (time: Date) => `${time.getMonth() + 1}月${time.getDate()}日 `

/** The label of a time today ("08:05") or yesterday ("昨天 08:05"). Null for other days. */
function recentLabel(time: Date, now: Date): string | null {
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1)
  if (dayStamp(time) === dayStamp(now)) return clock(time)
  if (dayStamp(time) === dayStamp(yesterday)) return `昨天 ${clock(time)}`
  return null
}

/** The current time. A component that reads it is drawn again when the day changes (see `today`). */
function present(): Date {
  today()
  return new Date()
}

/** The time of a message or notice: always with hours and minutes, and with the year if that is not the current one. */
export function chatDayDistance(time: Date, now = present()): string {
  const year = time.getFullYear() === now.getFullYear() ? '' : `${time.getFullYear()}年`
  return recentLabel(time, now) ?? year + monthAndDay(time) + clock(time)
}

/** The time in a list row: hours and minutes for today and yesterday, otherwise just month and day. */
export function chatDayDistanceSimple(time: Date, now = present()): string {
  return recentLabel(time, now) ?? monthAndDay(time)
}

/** `chatDayDistanceSimple` for a time as the server sends it. A text that is no time stays as it is. */
export function simpleLabel(text: string): string {
  const time = parseTime(text)
  return time ? chatDayDistanceSimple(time) : text
}

/** A time for the user to read: as the server sends it or, if it is in UTC, as local time in the form of `write`. */
export function localText(text: string, write: (time: Date) => string = formatDateTime): string {
  const time = text.endsWith('Z') ? parseTime(text) : null
  return time ? write(time) : text
}

/** How long ago something was, in words. */
export function timeDistance(text: string | null, now = new Date()): string {
  const time = parseTime(text)
  if (!time) return '30天前'
  const seconds = Math.trunc((now.getTime() - time.getTime()) / SECOND)
  if (seconds <= 60) return '刚刚'
  if (seconds < 3600) return `${Math.trunc(seconds / 60)}分钟前`
  if (seconds < 86_400) return `${Math.trunc(seconds / 3600)}小时前`
  return `${Math.min(30, Math.trunc(seconds / 86_400))}天前`
}

function wholeDays(from: Date | null, to: Date | null): string {
  return from && to ? String(Math.trunc((to.getTime() - from.getTime()) / DAY)) : '--'
}

/** Whole days since a time. */
export function dayDistance(text: string | null, now = new Date()): string {
  return wholeDays(parseTime(text), now)
}

/** Whole days left until a time. */
export function dayDistance2(text: string | null, now = new Date()): string {
  return wholeDays(now, parseTime(text))
}

/** A duration in words, in its two largest units. */
export function formatSecond(seconds: number): string {
  if (seconds === 0) return '0'
  const hours = Math.trunc(seconds / 3600)
  const minutes = Math.trunc(seconds / 60) % 60
  const rest = seconds % 60
  if (hours > 0) return `${hours}小时` + (minutes > 0 ? `${minutes}分` : '')
  return (minutes > 0 ? `${minutes}分` : '') + (rest > 0 ? `${rest}秒` : '')
}

/** The duration of a call in minutes and seconds. An hour is "60:00". */
export function secondToMS(seconds: number): string {
  return `${twoDigits(Math.trunc(seconds / 60))}:${twoDigits(seconds % 60)}`
}

/** The present year minus the year of birth. If the birthday is missing or impossible, a plausible age. */
export function birthdayToAge(birthday: string | null, now = new Date()): string {
  const born = parseTime(birthday)
  if (!born) return '26'
  const age = now.getFullYear() - born.getFullYear()
  if (age < 0) return '30'
  if (age > 100) return '50'
  return String(age)
}
