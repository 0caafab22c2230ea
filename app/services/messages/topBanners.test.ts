import type { IMChatDialogInfo } from '@contract/records/im'
import { beforeEach, expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { wait } from '@/core/wait'
import { ChatStore } from '../im/chatStore'
import type { ChatMessage, SystemNotice } from '../im/convert'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { TopBanners } from './topBanners'

vi.mock('../media/soundManager', () => ({ SoundManager: { playMsg() {} } }))

const NOW = new Date('2026-05-01 12:00:00').getTime()
const message = (send_user_id: number, changes: Partial<ChatMessage> = {}) =>
  ({
    message_type: 1,
    isSelf: false,
    create_time: '2026-05-01 12:00:00',
    send_user_id,
    ...changes,
  }) as ChatMessage

/** Whose banner shows, or that of a notice. */
function shown() {
  const { current } = TopBanners
  return current?.kind === 'chat' ? current.sender.id : current?.kind
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: NOW })
  TopBanners.clear()
  SystemConfig.isAuditMode = false
  ChatDialogInfoModel.parseInfo([1, 2].map((id) => ({ id, intimacy: 0, online: 0 }) as IMChatDialogInfo))
})

test.each([
  ['a message', {}, 0, 1],
  ['an own message', { isSelf: true }, 0, undefined],
  ['a notice line', { message_type: 2 }, 0, undefined],
  ['a message of 60 s ago', {}, 60_000, 1],
  ['a message of 61 s ago', {}, 61_000, undefined],
])('%s', async (_, changes, later, expected) => {
  TopBanners.showTopMsg(message(1, changes), NOW + later)
  await wait()
  expect(shown()).toBe(expected)
})

test('banners follow one another, one for each sender in ten seconds, and none while the user chats', async () => {
  TopBanners.showTopMsg(message(1), NOW)
  TopBanners.showTopMsg(message(1), NOW + 9999)
  TopBanners.showTopMsg(message(2), NOW)
  TopBanners.showTopSysMsg({ title: '' } as SystemNotice)
  const order = []
  for (let banner = 0; banner < 4; banner++) {
    await wait()
    order.push(shown())
    TopBanners.done()
  }
  expect(order).toEqual([1, 2, 'system', undefined])

  TopBanners.showTopMsg(message(1), NOW + 10_000)
  TopBanners.showTopMsg(message(2), NOW + 10_000)
  const leave = ChatStore.open(9)
  await wait()
  expect(shown(), 'its sender was still being asked for').toBeUndefined()
  TopBanners.done()
  await wait()
  expect(shown()).toBeUndefined()
  leave()
})

test('what has waited through a long call is not told one after the other', async () => {
  for (const sender of [1, 2]) TopBanners.showTopMsg(message(sender))
  await wait()
  vi.setSystemTime(NOW + 61_000)
  TopBanners.done()
  await wait()
  expect(shown()).toBeUndefined()
})
