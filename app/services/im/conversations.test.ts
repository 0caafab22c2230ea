import { type ImConversation, relayCodes } from '@contract/relay'
import { beforeEach, expect, test, vi } from 'vitest'
import { Conversations } from './conversations'
import { inBatches } from './inBatches'

const relay = vi.hoisted(() => ({ call: vi.fn() }))
vi.mock('./imClient', () => ({ imClient: relay, isDone: ({ code }: { code: number }) => code === 0 }))
const server = vi.hoisted(() => ({ getChatDialogInfo: vi.fn() }))
vi.mock('../net', () => ({ Net: server }))
/** The ids of the people whose records are not loaded. All others are known. */
const unknown = vi.hoisted(() => new Set<number>())
vi.mock('../chat/chatDialogInfoModel', () => ({
  ChatDialogInfoModel: { getInfoByUserId: (id: number) => (unknown.has(id) ? null : {}) },
}))
vi.mock('@/platform/preferences', () => ({ preferences: { keys: () => [], set() {}, remove() {} } }))
vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))
const chats = vi.hoisted(() => ({ deleteChatList: vi.fn() }))
vi.mock('./chatStore', () => ({ ChatStore: chats }))

const conversation = (order_key: number) => ({ user_id: String(order_key), order_key }) as ImConversation

beforeEach(() => {
  Conversations.clear()
  relay.call.mockReset()
})

test('if all conversations of a page are already listed, the next page is loaded, too', async () => {
  const pages = [[9, 8], [7, 6], [5, 4], [3]].map((page) => page.map(conversation))
  relay.call.mockImplementation(async (_: string, { after }: { after: string }) => {
    const page = Number(after)
    return { code: 0, data: { list: pages[page], next: String(page + 1), is_finished: page === 3 } }
  })
  await Conversations.more()
  await Conversations.updateConversations([...pages[1]!, ...pages[2]!])
  await Conversations.more()
  expect(Conversations.conversationList.map(({ order_key }) => order_key)).toEqual([9, 8, 7, 6, 5, 4, 3])
  expect([relay.call.mock.calls.length, Conversations.hasMore]).toEqual([4, false])

  await Conversations.refresh()
  expect(Conversations.conversationList.map(({ order_key }) => order_key)).toEqual([9, 8])
})

test('a page of conversations fails if the server does not send its people, and can be loaded again', async () => {
  const page = { list: [conversation(1)], next: '1', is_finished: true }
  relay.call.mockResolvedValue({ code: 0, data: page })
  server.getChatDialogInfo.mockRejectedValueOnce(new Error())
  await Conversations.more()
  expect([Conversations.isLoaded, Conversations.hasFailed]).toEqual([false, true])
  await Conversations.more()
  expect([Conversations.isLoaded, Conversations.hasFailed]).toEqual([true, false])
  expect(Conversations.conversationList).toHaveLength(1)
})

test('a draft is shown immediately, and kept and sent again until the relay has saved it', async () => {
  const told = (draft_text: string | null) =>
    Conversations.updateConversations([{ ...conversation(1), draft_text }])
  const draft = () => Conversations.get(1)?.draft_text
  await told('旧的')
  relay.call.mockResolvedValueOnce({ code: relayCodes.notConnected })
  const saving = Conversations.setConversationDraft(1, '新的')
  expect(draft()).toBe('新的')
  await saving
  await told('旧的')
  expect(draft()).toBe('新的')

  relay.call.mockResolvedValueOnce({ code: 0 })
  Conversations.catchUp()
  expect(relay.call).toHaveBeenLastCalledWith('set_draft', { conversation_id: 'c2c_1', draft_text: '新的' })
  await Promise.resolve()
  await told('在别处写的')
  expect(draft()).toBe('在别处写的')
})

test('a deleted conversation does not come back through updates that came before the deletion', async () => {
  vi.useFakeTimers()
  const told = () => inBatches(() => void Conversations.updateConversations([conversation(1)]))
  told()
  told()
  relay.call.mockResolvedValue({ code: 0 })
  await Conversations.tryToDeleteConversation(1)
  await vi.advanceTimersByTimeAsync(100)
  expect(Conversations.conversationList).toEqual([])
  vi.useRealTimers()
})

test('a chat is emptied after the messages that came before its history was deleted', async () => {
  vi.useFakeTimers()
  const done: string[] = []
  for (const message of ['一', '二']) inBatches(() => done.push(message))
  chats.deleteChatList.mockImplementationOnce(() => done.push('emptied'))
  relay.call.mockResolvedValue({ code: 0 })
  await Conversations.clearC2CHistoryMsg(1)
  await vi.advanceTimersByTimeAsync(100)
  expect(done).toEqual(['一', '二', 'emptied'])
  vi.useRealTimers()
})

test('a conversation without messages disappears when its draft is deleted', async () => {
  await Conversations.updateConversations([conversation(1), conversation(2)])
  relay.call.mockImplementation(
    async (call: string, { conversation_ids: ids }: { conversation_ids: string[] }) => ({
      code: 0,
      data: call === 'conversations_by_id' ? ids.filter((id) => id === 'c2c_2') : null,
    }),
  )
  for (const peer of [1, 2]) await Conversations.setConversationDraft(peer, '')
  expect(Conversations.conversationList.map(({ user_id }) => user_id)).toEqual(['2'])
})

test('if the record of a new peer cannot be loaded, the app asks again, once for several updates', async () => {
  vi.useFakeTimers()
  unknown.add(5)
  server.getChatDialogInfo.mockReset().mockRejectedValueOnce(new Error())
  server.getChatDialogInfo.mockImplementation(async () => void unknown.clear())
  void Conversations.takeNewConversations([conversation(5)])
  void Conversations.updateConversations([conversation(5)])
  void Conversations.updateConversations([conversation(5)])
  await vi.advanceTimersByTimeAsync(900)
  expect([server.getChatDialogInfo.mock.calls, Conversations.conversationList]).toEqual([[[[5]]], []])
  await vi.advanceTimersByTimeAsync(200)
  expect(server.getChatDialogInfo).toHaveBeenCalledTimes(2)
  expect(Conversations.conversationList).toHaveLength(1)
  vi.useRealTimers()
})

test('`clear` removes all conversations and drafts of the user', async () => {
  await Conversations.updateConversations([{ ...conversation(1), draft_text: '写到一半' }])
  Conversations.clear()
  expect([Conversations.conversationList, Conversations.heldDraft(1)]).toEqual([[], ''])
})
