import { MessageKind } from '@contract/codes'
import type { IMChatDialogInfo } from '@contract/records/im'
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { wait } from '@/core/wait'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { ChatStore } from '../im/chatStore'
import type { ChatMessage, SystemNotice } from '../im/convert'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { mainTabs } from '../main/mainTabs'
import { SoundManager } from '../media/soundManager'
import { TopBanners } from './topBanners'

vi.mock('../media/soundManager', () => ({ SoundManager: { playMsg: vi.fn() } }))

const NOW = new Date('2026-05-01 12:00:00').getTime()
const message = (send_user_id: number, changes: Partial<ChatMessage> = {}) =>
  ({
    message_type: MessageKind.TEXT,
    isSelf: false,
    create_time: '2026-05-01 12:00:00',
    send_user_id,
    ...changes,
  }) as ChatMessage

/** The sender of the message in the banner, or `system` for a notice. */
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
  ['a new message is shown in a banner', {}, 0, 1],
  ['a message of the user has no banner', { isSelf: true }, 0, undefined],
  ['a notice in a chat has no banner', { message_type: MessageKind.NOTICE }, 0, undefined],
  ['a message from 60 s ago is shown in a banner', {}, 60_000, 1],
  ['a message from 61 s ago has no banner', {}, 61_000, undefined],
])('%s', async (_, changes, later, expected) => {
  TopBanners.showTopMsg(message(1, changes), NOW + later)
  await wait()
  expect(shown()).toBe(expected)
})

test('banners follow one another, one for each sender in ten seconds, and none over an open chat', async () => {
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
  expect(shown(), 'the record of the sender was still loading').toBeUndefined()
  TopBanners.done()
  await wait()
  expect(shown()).toBeUndefined()
  leave()
})

test.each([
  ['waits without a sound during a call', { look: 'page', name: 'CALL_MAIN_PAGE' }, 0],
  [
    'waits without a sound while a popup has to be answered',
    { look: 'dialog', name: 'popup', bgClose: false },
    0,
  ],
  ['is shown immediately over a popup that can be closed', { look: 'dialog', name: 'popup' }, 1],
] as const)('a banner %s', async (_, options, banners) => {
  const sounds = vi.mocked(SoundManager.playMsg).mockClear()
  const layer = layers.add(new Door(async () => ({ default: () => null })), {}, options)
  TopBanners.showTopMsg(message(1))
  await wait()
  expect([TopBanners.shown ? 1 : 0, sounds.mock.calls.length]).toEqual([banners, banners])
  layers.close(layer)
  expect([TopBanners.shown ? 1 : 0, sounds.mock.calls.length], 'after the page or popup has closed').toEqual([
    1, 1,
  ])
})

test.each([
  ['is on the screen', 1, true],
  ['waits for another one', 2, true],
  ['waits for the record of its sender', 1, false],
])(
  'the banner of a revoked message that %s is gone, but the next one comes',
  async (_, revoked, isLoaded) => {
    for (const sender of [1, 2]) TopBanners.showTopMsg(message(sender, { msg_id: `from ${sender}` }))
    if (isLoaded) await wait()
    TopBanners.revoked(`from ${revoked}`)
    await wait()
    expect(shown()).toBe(revoked === 1 ? 2 : 1)
    TopBanners.done()
    await wait()
    expect(shown()).toBeUndefined()
  },
)

test('after `clear`, no banner appears, even if the record of its sender was still loading', async () => {
  TopBanners.showTopMsg(message(1))
  TopBanners.clear()
  await wait()
  expect(shown()).toBeUndefined()
})

test('a banner that has waited for more than a minute is not shown any more', async () => {
  for (const sender of [1, 2]) TopBanners.showTopMsg(message(sender))
  await wait()
  vi.setSystemTime(NOW + 61_000)
  TopBanners.done()
  await wait()
  expect(shown()).toBeUndefined()
})

describe('once the user has looked at the message tab', () => {
  const MESSAGES = 3
  const open = (name: string) =>
    layers.add(new Door(async () => ({ default: () => null })), {}, { look: 'page', name })
  beforeAll(() => void open('ROOT'))
  afterEach(() => (mainTabs.ROOT_INDEX = 0))

  test.each([
    ['is on the screen', ['message', 'notice'], true],
    ['waits for a notice', ['notice', 'message'], true],
    ['waits for the record of its sender', ['message', 'notice'], false],
  ])('the banner of a message that %s is gone, but notices still come', async (_, arrivals, isLoaded) => {
    for (const kind of arrivals)
      if (kind === 'message') TopBanners.showTopMsg(message(1))
      else TopBanners.showTopSysMsg({ title: '' } as SystemNotice)
    if (isLoaded) await wait()
    mainTabs.ROOT_INDEX = MESSAGES
    mainTabs.ROOT_INDEX = 0
    await wait()
    expect(shown()).toBe('system')
    TopBanners.done()
    await wait()
    expect(shown()).toBeUndefined()
  })

  test('a banner that has waited for the end of a call over this tab neither appears nor sounds', async () => {
    const sounds = vi.mocked(SoundManager.playMsg).mockClear()
    mainTabs.ROOT_INDEX = MESSAGES
    const call = open('CALL_MAIN_PAGE')
    TopBanners.showTopMsg(message(1))
    await wait()
    expect(shown()).toBe(1)
    layers.close(call)
    expect([shown(), sounds.mock.calls.length]).toEqual([undefined, 0])
  })
})
