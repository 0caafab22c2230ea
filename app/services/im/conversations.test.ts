import type { ImConversation } from '@contract/relay'
import { configure } from 'mobx'
import { expect, test, vi } from 'vitest'
import { Conversations } from './conversations'

configure({ enforceActions: 'never' })

const relay = vi.hoisted(() => ({ call: vi.fn() }))
vi.mock('./imClient', () => ({ imClient: relay, isDone: ({ code }: { code: number }) => code === 0 }))
vi.mock('../net', () => ({ Net: { getChatDialogInfo: async () => {} } }))
vi.mock('../chat/chatDialogInfoModel', () => ({ ChatDialogInfoModel: { getInfoByUserId: () => ({}) } }))
vi.mock('./chatStore', () => ({ ChatStore: {} }))

const conversation = (order_key: number) => ({ user_id: String(order_key), order_key }) as ImConversation

test('a page of conversations that are listed already brings the next one', async () => {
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
})
