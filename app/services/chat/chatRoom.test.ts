import type { IMChatDialogInfo } from '@contract/records/im'
import { beforeEach, expect, test, vi } from 'vitest'
import { EventManager } from '@/core/events'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { relayState } from '../im/relayState'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { ChatRoom } from './chatRoom'

const server = vi.hoisted(() => ({
  toChatUserInfo: vi.fn(),
  getChatDialogInfo: vi.fn(),
  chatIntimacyConfig: async () => ({}),
  getCommonWord: async () => ({ list: [] }),
  chatEmoji: async () => ({ list: [] }),
}))
const relay = vi.hoisted(() => ({ markC2CMessageAsRead: vi.fn(), tryToDeleteConversation: vi.fn() }))
const drafts = vi.hoisted(() => ({ drop: vi.fn(), load: vi.fn() }))
const history = vi.hoisted(() => vi.fn())
vi.mock('../net', () => ({ Net: server }))
vi.mock('../im/conversations', () => ({ Conversations: relay }))
vi.mock('./drafts', () => ({ Drafts: drafts }))
vi.mock('../im/imClient', () => ({
  imClient: { history },
  isDone: ({ code }: { code: number }) => code === 0,
}))
vi.mock('../media/voicePlayer', () => ({ VoicePlayer: {} }))
vi.mock('../media/soundManager', () => ({ SoundManager: {} }))

beforeEach(() => {
  vi.clearAllMocks()
  history.mockResolvedValue({ code: 0, data: [] })
})

const GONE = 2

test.each([
  ['the card of somebody who is gone is refused', true, new ServerRefusal(20100, ''), GONE],
  ['something is refused in an open chat since somebody is gone', true, null, GONE],
  ['the card of somebody who is there is refused', false, new ServerRefusal(20100, ''), 1],
  ['nothing is known of somebody whose card is refused', false, new ServerRefusal(20100, ''), null],
  ['the session has ended', false, new ServerRefusal(20205, ''), GONE],
  ['the server does not answer', false, new TransportFailure(), GONE],
])('when %s, the chat is deleted: %s', async (_, isDeleted, failure, status) => {
  const userId = 70 + (status ?? 0)
  const known = (status: number) =>
    ChatDialogInfoModel.parseInfo([{ id: userId, status } as IMChatDialogInfo])
  if (status) known(1) // the record from before the account was gone
  server.getChatDialogInfo.mockImplementation(async () => status && known(status))
  if (failure) server.toChatUserInfo.mockRejectedValue(failure)
  else server.toChatUserInfo.mockResolvedValue({ id: userId, intimacy: {} })
  const close = vi.fn()
  const room = new ChatRoom({ userId, avatar: '', nickname: '', sex: 3, groupFlg: 1 }, close)
  room.start()
  await wait()
  if (!failure) EventManager.emit('NOT_FOUND')
  await wait()
  for (const end of [relay.tryToDeleteConversation, drafts.drop, close])
    expect(end).toHaveBeenCalledTimes(isDeleted ? 1 : 0)
  room.dispose()
})

test('a chat that opened without a connection loads and is read once there is one', async () => {
  relayState.isReachable = false
  history.mockResolvedValueOnce({ code: 6014, data: null })
  const room = new ChatRoom({ userId: 80, avatar: '', nickname: '', sex: 3, groupFlg: 1 }, () => {})
  room.start()
  await wait()
  expect([room.messages.hasFailed, relay.markC2CMessageAsRead.mock.calls]).toEqual([true, []])
  relayState.isReachable = true
  await wait()
  expect([room.messages.isLoaded, relay.markC2CMessageAsRead.mock.calls]).toEqual([true, [[80]]])
  room.dispose()
})
