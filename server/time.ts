export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const DAY = 24 * 60 * MINUTE

const two = (value: number) => String(value).padStart(2, '0')

/** "2024-05-01" */
export function dateText(time: number): string {
  const date = new Date(time)
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
}

/** "2024-05-01 12:30:00" */
export function dateTimeText(time: number): string {
  const date = new Date(time)
  return `${dateText(time)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`
}

/** Full years since a birthday like "1998-05-01". */
export function age(birthday: string, now: number): number {
  const today = dateText(now)
  const years = Number(today.slice(0, 4)) - Number(birthday.slice(0, 4))
  return today.slice(5) < birthday.slice(5) ? years - 1 : years
}
