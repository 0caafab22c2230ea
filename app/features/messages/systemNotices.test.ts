import { expect, test } from 'vitest'
import type { SystemNotice } from '@/services/im/convert'
import { isNoticeShown, noticeTime } from './systemNotices'

const notice = (create_time: string, message_type = 1) => ({ create_time, message_type }) as SystemNotice

test.each([
  ['the newest', undefined, true],
  ['one five minutes older than the next', '2026-05-01 12:05:00', false],
  ['one that is a second older still', '2026-05-01 12:05:01', true],
  ['one after a time that cannot be read', '', true],
])('%s notice shows its time: %s', (_, newer, isShown) => {
  const time = noticeTime(notice('2026-05-01 12:00:00'), newer === undefined ? undefined : notice(newer))
  expect(time !== null).toBe(isShown)
})

test.each([
  [1, true, false],
  [6, true, false],
  [9, true, true],
  [11, true, true],
  [1, false, true],
])('a notice of kind %i in audit mode %s is shown: %s', (kind, isAuditMode, isShown) => {
  expect(isNoticeShown(notice('', kind), isAuditMode)).toBe(isShown)
})
