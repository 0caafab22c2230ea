import type { IMChatDialogInfo } from '@contract/records/im'
import { configure } from 'mobx'
import { beforeEach, expect, test, vi } from 'vitest'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { ChatRoom } from './chatRoom'

configure({ enforceActions: 'never' })

const server = vi.hoisted(() => ({ toChatUserInfo: vi.fn(), getChatDialogInfo: async () => {} }))
const relay = vi.hoisted(() => ({ markC2CMessageAsRead: vi.fn(), tryToDeleteConversation: vi.fn() }))
vi.mock('../net', () => ({ Net: server }))
vi.mock('../im/conversations', () => ({ Conversations: relay }))
vi.mock('../im/imClient', () => ({
  imClient: { history: async () => ({ code: 0, data: [] }) },
  isDone: () => true,
}))
vi.mock('../voicePlayer', () => ({ voicePlayer: {} }))
vi.mock('../soundManager', () => ({ SoundManager: {} }))

beforeEach(() => vi.clearAllMocks())

const GONE = 2

test.each([
  ['the card of somebody who is gone is refused', true, new ServerRefusal(20100, ''), GONE],
  ['the card of somebody who is there is refused', false, new ServerRefusal(20100, ''), 1],
  ['nothing is known of somebody whose card is refused', false, new ServerRefusal(20100, ''), null],
  ['the session has ended', false, new ServerRefusal(20205, ''), GONE],
  ['the server does not answer', false, new TransportFailure(), GONE],
])('when %s, the chat is deleted: %s', async (_, isDeleted, failure, status) => {
  const userId = 70 + (status ?? 0)
  if (status) ChatDialogInfoModel.parseInfo([{ id: userId, status } as IMChatDialogInfo])
  server.toChatUserInfo.mockRejectedValue(failure)
  const close = vi.fn()
  const room = new ChatRoom({ userId, avatar: '', nickname: '', sex: 3, groupFlg: 1 }, close)
  room.start()
  await new Promise((resolve) => setTimeout(resolve))
  for (const end of [relay.tryToDeleteConversation, close])
    expect(end).toHaveBeenCalledTimes(isDeleted ? 1 : 0)
  room.dispose()
})
