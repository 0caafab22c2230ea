export interface DateParts {
  year: number
  /** From 1. */
  month: number
  day: number
}

export const FIRST_YEAR = 1900

export const partsOf = (date: Date): DateParts => ({
  year: date.getFullYear(),
  month: date.getMonth() + 1,
  day: date.getDate(),
})

/** How many months of a year there are to choose from: none after today's. */
export function monthsOf(year: number, today: DateParts): number {
  return year === today.year ? today.month : 12
}

/** How many days of a month there are to choose from: none after today. */
export function daysOf(year: number, month: number, today: DateParts): number {
  if (year === today.year && month === today.month) return today.day
  return new Date(year, month, 0).getDate()
}

/** Changes a date that cannot be chosen: limits first the year, then the month, then the day. */
export function limited(wished: DateParts, today: DateParts): DateParts {
  const year = Math.min(Math.max(wished.year, FIRST_YEAR), today.year)
  const month = Math.min(wished.month, monthsOf(year, today))
  return { year, month, day: Math.min(wished.day, daysOf(year, month, today)) }
}
