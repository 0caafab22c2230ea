import { FEMALE, MessageKind, RefusalCode } from '@contract/codes'
import type { SystemConfigRsp } from '@contract/records/config'
import type { IMChatData } from '@contract/records/im'
import type { UserAccountInfo } from '@contract/records/user'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EventManager } from '@/core/events'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { typing } from '../main/typing'
import { UserModel } from '../mine/userModel'
import { ChatInput } from './chatInput'
import { ChatRoom } from './chatRoom'
import { Drafts } from './drafts'
import { UserIntimacyModel } from './peerModels'
import { sendLimits } from './sendLimits'

const tim = vi.hoisted(() => ({ sendTextMsg: vi.fn(), sendReplySubject: vi.fn(), sendMediaMessage: vi.fn() }))
const server = vi.hoisted(() => ({ userIntimacy: vi.fn(), sendMediaMsg: vi.fn() }))
const upload = vi.hoisted(() => vi.fn())
const relay = vi.hoisted(() => ({
  draft: '',
  isLoaded: true,
  heldDraft: () => (relay.isLoaded ? relay.draft : ''),
  fetch: async () => {},
  async draftOf() {
    relay.isLoaded = true
    return relay.draft
  },
  setConversationDraft: vi.fn((_: number, text: string) => void (relay.draft = text)),
}))
vi.mock('../im/tim', () => ({ TIM: tim }))
vi.mock('../net', () => ({ Net: server }))
vi.mock('../wallet/awards', () => ({ withAccount: (send: () => unknown) => send() }))
vi.mock('../media/upload', () => ({ upload }))
vi.mock('../im/conversations', () => ({ Conversations: relay }))
vi.mock('../media/voicePlayer', () => ({ VoicePlayer: {} }))
vi.mock('../media/soundManager', () => ({ SoundManager: {} }))
vi.mock('../mine/userStatusManager', () => ({ UserStatusManager: { account: { ask: async () => {} } } }))
/** The file that the app keeps on the device until it is sent. */
const device = vi.hoisted(() => ({ file: {} as { link?: string } | null }))
vi.mock('@/core/keptFile', () => ({
  KeptFile: {
    make: () => ({
      async set(file: object) {
        await Promise.resolve()
        device.file = file
      },
      delete: () => (device.file = null),
    }),
    left: async () => [],
  },
}))
vi.mock('@/platform/preferences', () => ({ preferences: { keys: () => [], set() {}, remove() {} } }))
vi.mock('@/platform/filePicker', () => ({ pickFiles: async () => [] }))

let room: ChatRoom
let input: ChatInput

beforeEach(async () => {
  vi.useFakeTimers()
  sendLimits.clear()
  vi.advanceTimersByTime(60_000)
  relay.draft = '写到一半'
  relay.setConversationDraft.mockClear()
  room = new ChatRoom({ userId: 7, avatar: '', nickname: '', sex: FEMALE, groupFlg: 1 }, () => {})
  input = new ChatInput(room)
  await input.start()
})
afterEach(() => input.dispose())

test('the saved draft is in the field, and a new one is saved when the chat closes', async () => {
  expect(input.text).toBe('写到一半')
  input.dispose()
  expect(relay.setConversationDraft).not.toHaveBeenCalled()
  await input.start()
  input.text = ' 新的 '
  input.dispose()
  expect(relay.setConversationDraft).toHaveBeenCalledWith(7, '新的')
})

test('two open views of a chat share one text, and sending it also clears the saved draft', async () => {
  const upper = new ChatInput(room)
  await upper.start()
  upper.text = '你好'
  upper.sendChat()
  expect([input.text, relay.draft]).toEqual(['', ''])
  expect(tim.sendTextMsg).toHaveBeenCalledWith(7, '你好', 'CHATDIALOG')
  upper.dispose()
  input.text = '再见'
  input.sendChat()
  expect(input.text, 'not sent, since the last text was sent less than a second ago').toBe('再见')
})

test('a refused text, or one from a call, comes to the start of the field, or of the draft if the chat is closed', async () => {
  input.write('再', true)
  const back = Drafts.add(7, '你好')
  await Promise.resolve()
  expect(input.text, 'while the user is composing a word').toBe('再')
  input.write('再写', false)
  await back
  expect(input.text).toBe('你好\n再写')
  await Drafts.add(7, '在吗')
  expect(input.text, 'in the order of sending').toBe('你好\n在吗\n再写')
  input.text = '改了'
  input.dispose()
  relay.isLoaded = false
  await Promise.all([Drafts.add(7, '在吗'), Drafts.add(7, '明天')])
  expect(relay.draft, 'also if the draft was not loaded yet').toBe('在吗\n明天\n改了')
})

test('what the user writes before the draft has loaded is added to it, even if the chat closes', async () => {
  for (const isClosed of [false, true]) {
    input.dispose()
    relay.draft = '写到一半'
    const opened = input.start()
    input.write('你好', false)
    if (isClosed) input.dispose()
    expect(relay.draft).toBe('写到一半')
    await opened
    expect([relay.draft, input.text]).toEqual(['写到一半\n你好', isClosed ? '' : '写到一半\n你好'])
  }
})

test('a notice writes only into the field of its own chat', () => {
  EventManager.emit('FIX_ILLEGAL_MSG', { room: '8_7', name: '别的' })
  expect(input.text).toBe('写到一半')
  EventManager.emit('FIX_ILLEGAL_MSG', { room: room.room, name: '改一改' })
  expect(input.text).toBe('改一改')
})

test('a double tap answers a topic only once', async () => {
  tim.sendReplySubject.mockResolvedValue({})
  const topic = { id: 1 } as IMChatData
  await Promise.all([input.replySubject(topic, 1), input.replySubject(topic, 2)])
  expect(tim.sendReplySubject).toHaveBeenCalledTimes(1)
})

test.each([
  [0, 20, true],
  [0, 4, false],
  [20, 0, true],
])('with intimacy %i here and %i on the server, voice is allowed: %j', async (held, known, expected) => {
  SystemConfig.isAuditMode = false
  SystemConfig.server = { voice_message_limit_intimacy_exp: 5 } as SystemConfigRsp
  UserIntimacyModel.set(7, held)
  server.userIntimacy.mockResolvedValue({ intimacy: known, online: 1, is_try_chat: 0 })
  const sheet = vi.spyOn(Popup, 'showRapidWarmingBS').mockReset().mockResolvedValue(undefined)
  expect(await input.canSpeak()).toBe(expected)
  expect(sheet).toHaveBeenCalledTimes(expected ? 0 : 1)
})

test('a voice message without an answer can be sent again, and its file is not uploaded again', async () => {
  const ask = vi.spyOn(Popup, 'showCommonConfirmPopup').mockResolvedValue(true)
  upload.mockRejectedValueOnce(new TransportFailure()).mockResolvedValue('/voice')
  const known: unknown[] = []
  server.sendMediaMsg.mockImplementation(async () => {
    known.push(device.file?.link)
    if (known.length === 1) throw new TransportFailure()
    return {}
  })
  await input.sendVoice(new Blob(), 12)
  const sent = { to_user_id: 7, message_type: MessageKind.VOICE, link: '/voice', duration: 12 }
  expect(server.sendMediaMsg.mock.calls).toEqual([[sent], [sent]])
  expect(known, 'the device keeps the address, so that the app can also repeat it after a reload').toEqual([
    '/voice',
    '/voice',
  ])
  expect([upload.mock.calls.length, ask.mock.calls.length]).toEqual([2, 2])
})

test('a voice message for which the coins did not suffice waits on the device until there are more', async () => {
  upload.mockResolvedValue('/voice')
  server.sendMediaMsg
    .mockReset()
    .mockRejectedValueOnce(new ServerRefusal(RefusalCode.NOT_ENOUGH_COINS, ''))
    .mockResolvedValue({})
  const ask = vi.spyOn(Popup, 'showCommonConfirmPopup').mockReset().mockResolvedValue(true)
  UserModel.userAccount = { coin: 1 } as UserAccountInfo
  const sent = input.sendVoice(new Blob(), 12)
  await vi.advanceTimersByTimeAsync(60 * 60_000)
  expect(device.file).toMatchObject({ link: '/voice', coin: 1 })
  typing.isOn = true
  UserModel.userAccount = { coin: 61 } as UserAccountInfo
  await vi.advanceTimersByTimeAsync(0)
  expect(ask).not.toHaveBeenCalled()
  typing.isOn = false
  await sent
  expect([ask.mock.calls.length, server.sendMediaMsg.mock.calls.length, device.file]).toEqual([1, 2, null])
})

test('a voice message to the customer service stays on the device until it is sent', async () => {
  upload.mockResolvedValue('/voice')
  server.sendMediaMsg.mockResolvedValue({ customer_service: 1, message: {} })
  let kept: unknown
  tim.sendMediaMessage.mockImplementation(async () => (kept = device.file))
  await input.sendVoice(new Blob(), 12)
  expect(kept).toMatchObject({ link: '/voice' })
  expect(device.file).toBeNull()
})

test('a draft from another window does not replace what the user writes while it loads', async () => {
  relay.draft = '在别处写的'
  const read = Drafts.readAnew()
  input.write('新的', false)
  await read
  expect(input.text).toBe('新的')
  await Drafts.readAnew()
  expect(input.text).toBe('在别处写的')
})
