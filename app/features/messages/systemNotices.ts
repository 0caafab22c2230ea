import { parseTime } from '@/core/time'
import type { SystemNotice } from '@/services/im/convert'

const GAP = 300_000
/** The kinds of notices that are shown in audit mode (see `SystemConfig.isAuditMode`). */
const shownInAuditMode = [9, 11]

export const isNoticeShown = ({ message_type }: SystemNotice, isAuditMode: boolean): boolean =>
  !isAuditMode || shownInAuditMode.includes(message_type)

/** The time to show above a notice; null if it is unreadable, or if the next newer notice came within five minutes. */
export function noticeTime(notice: SystemNotice, newer?: SystemNotice): Date | null {
  const time = parseTime(notice.create_time)
  const newerTime = parseTime(newer?.create_time)
  return time && newerTime && newerTime.getTime() - time.getTime() <= GAP ? null : time
}
