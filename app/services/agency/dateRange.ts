import { formatDate } from '@/core/time'

/** Two days, written as "2026-12-31". Both are part of the range. */
export interface DateRange {
  start: string
  end: string
}

/** Why a range is not valid; undefined if it is. */
export function objectionTo({ start, end }: DateRange, today = formatDate(new Date())): string | undefined {
  if (start > today) return '开始时间不能大于当前时间'
  if (start > end) return '开始时间不能大于结束时间'
}

/** The name of a range: month and day of both ends, without separators. 5 to 7 January is "15至17". */
export const nameOf = ({ start, end }: DateRange): string =>
  [start, end].map((day) => day.split('-').slice(1).map(Number).join('')).join('至')
