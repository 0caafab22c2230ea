import { FEMALE, RefusalCode } from '@contract/codes'
import type { IMChatDialogInfo } from '@contract/records/im'
import { relayCodes } from '@contract/relay'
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
const relay = vi.hoisted(() => ({ tryToDeleteConversation: vi.fn() }))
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

const [NORMAL, GONE] = [1, 2]

test.each([
  ['the server refuses the info card of a peer who is gone', true, new ServerRefusal(20100, ''), GONE],
  ['the server refuses another request since the peer is gone', true, null, GONE],
  ['the server refuses the info card of a peer who is not gone', false, new ServerRefusal(20100, ''), NORMAL],
  ['the server refuses the info card of an unknown peer', false, new ServerRefusal(20100, ''), null],
  ['the session has ended', false, new ServerRefusal(RefusalCode.SESSION_OVER, ''), GONE],
  ['the server does not answer', false, new TransportFailure(), GONE],
])('if %s, the chat is deleted: %j', async (_, isDeleted, failure, status) => {
  const userId = 70 + (status ?? 0)
  const known = (status: number) =>
    ChatDialogInfoModel.parseInfo([{ id: userId, status } as IMChatDialogInfo])
  if (status) known(NORMAL) // the record from before the account was gone
  server.getChatDialogInfo.mockImplementation(async () => status && known(status))
  if (failure) server.toChatUserInfo.mockRejectedValue(failure)
  else server.toChatUserInfo.mockResolvedValue({ id: userId, intimacy: {} })
  const close = vi.fn()
  const room = new ChatRoom({ userId, avatar: '', nickname: '', sex: FEMALE, groupFlg: 1 }, close)
  room.start()
  await wait()
  if (!failure) EventManager.emit('NOT_FOUND')
  await wait()
  for (const end of [relay.tryToDeleteConversation, drafts.drop, close])
    expect(end).toHaveBeenCalledTimes(isDeleted ? 1 : 0)
  room.dispose()
})

test('a chat that opens without a connection loads when there is one', async () => {
  relayState.isReachable = false
  history.mockResolvedValueOnce({ code: relayCodes.notConnected, data: null })
  const room = new ChatRoom({ userId: 80, avatar: '', nickname: '', sex: FEMALE, groupFlg: 1 }, () => {})
  room.start()
  await wait()
  expect(room.messages.hasFailed).toBe(true)
  relayState.isReachable = true
  await wait()
  expect(room.messages.isLoaded).toBe(true)
  room.dispose()
})
