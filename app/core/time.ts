const SECOND = 1000
const DAY = 86_400 * SECOND

const dateTime =
  /^(\d{4})-?(\d\d)-?(\d\d)(?:[T ](\d\d)(?::?(\d\d)(?::?(\d\d)(?:[.,](\d+))?)?)? ?(Z|[+-]\d\d(?::?\d\d)?)?)?$/i

/** Minutes that a zone such as "Z", "+08" or "-03:30" is ahead of UTC. */
function zoneOffset(zone: string): number {
  const [hours, minutes] = zone.match(/\d\d/g) ?? []
  const offset = Number(hours ?? 0) * 60 + Number(minutes ?? 0)
  return zone.startsWith('-') ? -offset : offset
}

/**
 * Reads a date, or a date and time, as the server sends them; without a zone it is local time.
 * Written out because engines disagree on what `new Date(text)` makes of these texts.
 */
export function parseTime(text: string | null | undefined): Date | null {
  const match = dateTime.exec(text ?? '')
  if (!match) return null
  const [year, month, day, hour, minute, second] = match.slice(1, 7).map((digits) => Number(digits ?? 0))
  const millisecond = Number((match[7] ?? '').slice(0, 3).padEnd(3, '0'))
  const zone = match[8]

  // The setters take years below 100 as they are; the constructor would move them to the 20th century.
  const date = new Date(0)
  date.setUTCFullYear(year, month - 1, day)
  const dayExists = date.getUTCMonth() === month - 1
  if (!dayExists || hour > 23 || minute > 59 || second > 59) return null

  if (zone) {
    date.setUTCHours(hour, minute - zoneOffset(zone), second, millisecond)
  } else {
    date.setFullYear(year, month - 1, day)
    date.setHours(hour, minute, second, millisecond)
  }
  return date
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Year, month and day as one number: 20261231. */
export function dayStamp(date: Date): number {
  return date.getFullYear() * 10_000 + (date.getMonth() + 1) * 100 + date.getDate()
}

/** The local date as YYYY-MM-DD. */
export function formatDate(date: Date): string {
  const year = String(date.getFullYear()).padStart(4, '0')
  return `${year}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`
}

/** The local date and time as the server writes them: 2026-12-31 08:05:09. */
export const formatDateTime = (time: Date): string => `${formatDate(time)} ${time.toTimeString().slice(0, 8)}`

const clock = (time: Date) => `${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`
const monthAndDay = (time: Date) => `${time.getMonth() + 1}月${time.getDate()}日 `

/** The clock for a time of today or yesterday, null for any other day. */
function recentLabel(time: Date, now: Date): string | null {
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1)
  if (dayStamp(time) === dayStamp(now)) return clock(time)
  if (dayStamp(time) === dayStamp(yesterday)) return `昨天 ${clock(time)}`
  return null
}

/** The time under a message or notice: always with the clock, with the year when it is another one. */
export function chatDayDistance(time: Date, now = new Date()): string {
  const year = time.getFullYear() === now.getFullYear() ? '' : `${time.getFullYear()}年`
  return recentLabel(time, now) ?? year + monthAndDay(time) + clock(time)
}

/** The time in a list row: the clock for today and yesterday, otherwise just month and day. */
export function chatDayDistanceSimple(time: Date, now = new Date()): string {
  return recentLabel(time, now) ?? monthAndDay(time)
}

/** The same for a time as the server sends it. One that cannot be read is shown as it came. */
export function simpleLabel(text: string): string {
  const time = parseTime(text)
  return time ? chatDayDistanceSimple(time) : text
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

/** A call clock: minutes and seconds, the minutes running on past 59. */
export function secondToMS(seconds: number): string {
  return `${twoDigits(Math.trunc(seconds / 60))}:${twoDigits(seconds % 60)}`
}

/** The age by calendar years alone, with a plausible one where the birthday makes no sense. */
export function birthdayToAge(birthday: string | null, now = new Date()): string {
  const born = parseTime(birthday)
  if (!born) return '26'
  const age = now.getFullYear() - born.getFullYear()
  if (age < 0) return '30'
  if (age > 100) return '50'
  return String(age)
}
