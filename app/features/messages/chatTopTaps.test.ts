import { expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { NotifyUnreadModel } from '@/services/messages/notifyUnreadModel'
import { hasNews, openChatTopTap } from './chatTopTaps'

vi.mock('@/navigation/navigator', () => ({ Navigator: { push: vi.fn() } }))

test('if there are new fans, the contacts open once on the list of fans', () => {
  SystemConfig.isAuditMode = false
  const contacts = { title: '', icon: '', route: 'MAIL_LIST', counter: 'follow', inAuditMode: true } as const
  NotifyUnreadModel.counters.take({ call: 0, visit: 0, follow: 2, dynamic_num: 0 })
  expect(hasNews(contacts)).toBe(true)
  openChatTopTap(contacts)
  expect(hasNews(contacts)).toBe(false)
  openChatTopTap(contacts)
  expect(vi.mocked(Navigator.push).mock.calls).toEqual([
    ['MAIL_LIST', 3],
    ['MAIL_LIST', 0],
  ])
})
