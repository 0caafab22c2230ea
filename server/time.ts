export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const DAY = 24 * 60 * MINUTE

const two = (value: number) => String(value).padStart(2, '0')

/** "2024-05-01" */
export function dateText(time: number): string {
  const date = new Date(time)
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
}

/** "2024-05-01T12:30:00.000Z". With its time zone, since the user may be in another one than the server. */
export const dateTimeText = (time: number): string => new Date(time).toISOString()

/** The time that is `days` days after the Monday of the week of `time`, at `hour` o'clock. */
export function fromMonday(time: number, days: number, hour = 0): number {
  const date = new Date(time)
  date.setDate(date.getDate() - ((date.getDay() + 6) % 7) + days)
  return date.setHours(hour, 0, 0, 0)
}

/** Full years since a birthday like "1998-05-01". */
export function age(birthday: string, now: number): number {
  const today = dateText(now)
  const years = Number(today.slice(0, 4)) - Number(birthday.slice(0, 4))
  return today.slice(5) < birthday.slice(5) ? years - 1 : years
}
