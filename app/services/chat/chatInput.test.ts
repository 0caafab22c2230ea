import type { SystemConfigRsp } from '@contract/records/config'
import type { IMChatData } from '@contract/records/im'
import { configure } from 'mobx'
import { beforeEach, expect, test, vi } from 'vitest'
import { EventManager } from '@/core/events'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { ChatInput } from './chatInput'
import { ChatRoom } from './chatRoom'
import { UserIntimacyModel } from './peerModels'

configure({ enforceActions: 'never' })

const tim = vi.hoisted(() => ({ sendTextMsg: vi.fn(), sendReplySubject: vi.fn() }))
const server = vi.hoisted(() => ({ userIntimacy: vi.fn() }))
const relay = vi.hoisted(() => ({ setConversationDraft: vi.fn(), get: () => ({ draft_text: '写到一半' }) }))
vi.mock('../im/tim', () => ({ TIM: tim }))
vi.mock('../net', () => ({ Net: server }))
vi.mock('../im/conversations', () => ({ Conversations: relay }))
vi.mock('../media/voicePlayer', () => ({ VoicePlayer: {} }))
vi.mock('../media/soundManager', () => ({ SoundManager: {} }))
vi.mock('../mine/userStatusManager', () => ({ UserStatusManager: {} }))
vi.mock('@/platform/filePicker', () => ({ pickFiles: async () => [] }))

let room: ChatRoom
let input: ChatInput

beforeEach(async () => {
  vi.useFakeTimers()
  vi.advanceTimersByTime(60_000)
  room = new ChatRoom({ userId: 7, avatar: '', nickname: '', sex: 3, groupFlg: 1 }, () => {})
  input = new ChatInput(room)
  await input.start()
})

test('the draft comes back, and is saved when the chat closes', () => {
  expect(input.text).toBe('写到一半')
  input.dispose()
  expect(relay.setConversationDraft).not.toHaveBeenCalled()
  input.text = ' 新的 '
  input.dispose()
  expect(relay.setConversationDraft).toHaveBeenCalledWith(7, '新的')
})

test('a slow text shows meanwhile; a refused one returns to the field, unless the user has gone on writing', async () => {
  let refuse: (nothing: null) => void = () => {}
  tim.sendTextMsg.mockImplementation(() => new Promise((resolve) => (refuse = resolve)))
  for (const [meanwhile, after] of [
    ['', '你好'],
    ['再写', '再写'],
  ]) {
    input.text = '你好'
    const sending = input.sendChat()
    void input.sendChat()
    expect(input.text).toBe('')
    expect(input.waiting).toBe('')
    vi.advanceTimersByTime(600)
    expect(input.waiting).toBe('你好')
    input.text = meanwhile!
    refuse(null)
    await sending
    expect([input.text, input.waiting]).toEqual([after, ''])
  }
  expect(tim.sendTextMsg).toHaveBeenCalledTimes(2)
})

test('a notice writes only into the input of its own room', () => {
  EventManager.emit('FIX_ILLEGAL_MSG', { room: '8_7', name: '别的' })
  expect(input.text).toBe('写到一半')
  EventManager.emit('FIX_ILLEGAL_MSG', { room: room.room, name: '改一改' })
  expect(input.text).toBe('改一改')
})

test('a topic is answered once, however often it is tapped meanwhile', async () => {
  tim.sendReplySubject.mockResolvedValue({})
  const topic = { id: 1 } as IMChatData
  await Promise.all([input.replySubject(topic, 1), input.replySubject(topic, 2)])
  expect(tim.sendReplySubject).toHaveBeenCalledTimes(1)
})

test.each([
  [0, 20, true],
  [0, 4, false],
  [20, 0, true],
])('held at %i and by the server at %i, a pair may speak from 5 on: %s', async (held, known, expected) => {
  SystemConfig.isAuditMode = false
  SystemConfig.server = { voice_message_limit_intimacy_exp: 5 } as SystemConfigRsp
  UserIntimacyModel.set(7, held)
  server.userIntimacy.mockResolvedValue({ intimacy: known, online: 1, is_try_chat: 0 })
  const sheet = vi.spyOn(Popup, 'showRapidWarmingBS').mockReset().mockResolvedValue(undefined)
  expect(await input.canSpeak()).toBe(expected)
  expect(sheet).toHaveBeenCalledTimes(expected ? 0 : 1)
})
