const dateTime =
  /^(\d{4})-?(\d\d)-?(\d\d)(?:[T ](\d\d)(?::?(\d\d)(?::?(\d\d)(?:[.,](\d+))?)?)? ?(Z|[+-]\d\d(?::?\d\d)?)?)?$/i

/** Minutes that a zone such as "Z", "+08" or "-03:30" is ahead of UTC. */
function zoneOffset(zone: string): number {
  const [hours, minutes] = zone.match(/\d\d/g) ?? []
  const offset = Number(hours ?? 0) * 60 + Number(minutes ?? 0)
  return zone.startsWith('-') ? -offset : offset
}

/**
 * Reads a date, or a date and time, as the server sends them; without a zone it is local time. Null if the text is no
 * time. Browsers read some of these texts differently, so this does not use `new Date(text)`.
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

export const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Year, month and day as one number: 20261231. */
export function dayStamp(date: Date): number {
  return date.getFullYear() * 10_000 + (date.getMonth() + 1) * 100 + date.getDate()
}

/** The local date as YYYY-MM-DD. */
export function formatDate(date: Date): string {
  const year = String(date.getFullYear()).padStart(4, '0')
  return `${year}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`
}

/** The local date and time: 2026-12-31 08:05:09. */
export const formatDateTime = (time: Date): string => `${formatDate(time)} ${time.toTimeString().slice(0, 8)}`
