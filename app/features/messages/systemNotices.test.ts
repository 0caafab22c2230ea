import { expect, test } from 'vitest'
import type { SystemNotice } from '@/services/im/convert'
import { isNoticeShown, noticeTime } from './systemNotices'

const notice = (create_time: string, message_type = 1) => ({ create_time, message_type }) as SystemNotice

test.each([
  ['shows its time if it is the newest', undefined, true],
  ['shows no time if the next one came five minutes later', '2026-05-01 12:05:00', false],
  ['shows its time if the next one came another second later', '2026-05-01 12:05:01', true],
  ['shows its time if that of the next one is unreadable', '', true],
])('a notice %s', (_, newer, isShown) => {
  const time = noticeTime(notice('2026-05-01 12:00:00'), newer === undefined ? undefined : notice(newer))
  expect(time !== null).toBe(isShown)
})

test.each([
  [1, true, false],
  [6, true, false],
  [9, true, true],
  [11, true, true],
  [1, false, true],
])('a notice of type %i with isAuditMode %s is shown: %s', (kind, isAuditMode, isShown) => {
  expect(isNoticeShown(notice('', kind), isAuditMode)).toBe(isShown)
})
