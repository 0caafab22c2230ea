import { parseTime } from '@/core/time'
import type { SystemNotice } from '@/services/im/convert'

const GAP = 300_000
/** Kinds that are told of while the server hides paid and matching entries. */
const shownInAuditMode = [9, 11]

export const isNoticeShown = ({ message_type }: SystemNotice, isAuditMode: boolean): boolean =>
  !isAuditMode || shownInAuditMode.includes(message_type)

/** When a notice came, where it stands above it: always over the first, then after more than five minutes. */
export function noticeTime(notice: SystemNotice, newer?: SystemNotice): Date | null {
  const time = parseTime(notice.create_time)
  const newerTime = parseTime(newer?.create_time)
  return time && newerTime && newerTime.getTime() - time.getTime() <= GAP ? null : time
}
