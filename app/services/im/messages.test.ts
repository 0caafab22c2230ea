import { MessageKind, REVOKED, SENT } from '@contract/codes'
import { type ImMessage, relayCodes } from '@contract/relay'
import { beforeEach, expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { ChatStore } from './chatStore'
import { originMsgDataToChatData } from './convert'
import { MessageList } from './messageList'

const ME = 12
const PEER = 7

const relay = vi.hoisted(() => ({ history: vi.fn() }))
vi.mock('./imClient', () => ({ imClient: relay, isDone: ({ code }: { code: number }) => code === 0 }))

/** A text of the peer, or of the user if `changes` names the user as sender. */
function text(seq: number, changes: Partial<ImMessage> = {}, data: object = {}): ImMessage {
  const isOwn = changes.sender === String(ME)
  const record = {
    id: seq,
    message_type: MessageKind.TEXT,
    send_user_id: isOwn ? ME : PEER,
    recv_user_id: isOwn ? PEER : ME,
    content: `text ${seq}`,
    attr: {},
    ...data,
  }
  return {
    msg_id: `m${seq}`,
    seq,
    sender: String(PEER),
    receiver: String(isOwn ? PEER : ME),
    timestamp: seq,
    data: JSON.stringify({ type: 'send_message', msg: '', data: record }),
    status: SENT,
    is_peer_read: false,
    from_server: false,
    client_id: null,
    ...changes,
  }
}

const chatText = (...args: Parameters<typeof text>) => originMsgDataToChatData(text(...args))

/** The relay holds these messages and gives them out by pages. */
function holds(...messages: ImMessage[]) {
  relay.history.mockImplementation(async (_: string, count: number, before: string | null) => {
    const end = before === null ? messages.length : messages.findIndex(({ msg_id }) => msg_id === before)
    return { code: 0, desc: '', data: messages.slice(Math.max(0, end - count), end).toReversed() }
  })
}

const texts = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => text(from + i))

const chatOf = (pageLength: number) =>
  new MessageList({ peer: () => String(PEER), pageLength, read: originMsgDataToChatData })
const seqs = ({ list }: { list: { seq: number }[] }) => list.map(({ seq }) => seq)

beforeEach(() => {
  Global.profile.id = ME
  ChatStore.clear()
  relay.history.mockReset()
})

test('the app completes a message with its room, its time and whether the user has sent it', () => {
  const own = chatText(1, { sender: String(ME), status: REVOKED, is_peer_read: true })
  expect(own).toMatchObject({ room_flg: '12_7', isSelf: true, isPeerRead: true, status: REVOKED, score: 0 })
  expect(chatText(1)).toMatchObject({ room_flg: '12_7', isSelf: false })
  const time = new Date(2024, 0, 31, 8, 5, 9).getTime() / 1000
  expect(chatText(1, { timestamp: time }).create_time).toBe('2024-01-31 08:05:09')
  expect(chatText(1, {}, { create_time: '2023-01-01 00:00:00' }).create_time).toBe('2023-01-01 00:00:00')
})

test('the history loads page by page, and leaves out only the messages that are unreadable', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  holds(...texts(1, 3), text(4, { data: 'no JSON' }), text(5))
  const chat = chatOf(2)
  await Promise.all([chat.more(), chat.more()])
  expect([seqs(chat), relay.history.mock.calls.length]).toEqual([[5], 1])
  chat.add(chatText(6))

  relay.history.mockResolvedValueOnce({ code: relayCodes.notConnected, desc: '', data: null })
  await chat.more()
  expect(chat).toMatchObject({ hasFailed: true, hasMore: true })
  await chat.more()
  await chat.more()
  expect([seqs(chat), chat.hasMore]).toEqual([[1, 2, 3, 5, 6], false])
})

test('several older pages can be loaded at once, and those before a failed one stay', async () => {
  holds(...texts(1, 9))
  const chat = chatOf(2)
  await chat.more()
  await chat.more(2)
  expect([seqs(chat), relay.history.mock.calls.length]).toEqual([[4, 5, 6, 7, 8, 9], 3])

  relay.history.mockImplementationOnce(relay.history.getMockImplementation()!)
  relay.history.mockResolvedValueOnce({ code: relayCodes.notConnected, desc: '', data: null })
  await chat.more(3)
  expect([seqs(chat)[0], chat.hasFailed, chat.hasMore]).toEqual([2, true, true])
  await chat.more(3)
  expect([seqs(chat)[0], chat.hasFailed, chat.hasMore]).toEqual([1, false, false])
})

test('each message is listed once, in the order of the relay', () => {
  const chat = chatOf(20)
  for (const seq of [5, 3, 9, 3, 4]) chat.add(chatText(seq))
  expect(seqs(chat)).toEqual([3, 4, 5, 9])
  chat.add(chatText(4, { status: REVOKED }))
  expect(chat.list[1]?.status).toBe(6)
})

test('if a refresh finds a gap, the newest page replaces the older messages', async () => {
  holds(...texts(1, 9))
  const chat = chatOf(3)
  for (const seq of [1, 2, 8]) chat.add(chatText(seq))
  const refresh = chat.refresh()
  chat.add(chatText(10))
  await refresh
  expect(seqs(chat)).toEqual([7, 8, 9, 10])

  holds()
  await chat.refresh()
  expect(seqs(chat), 'the chat was cleared in another window').toEqual([])

  chat.add(chatText(11))
  holds(text(12))
  await chat.empty()
  expect(seqs(chat), 'the server has kept a message that came after the deletion').toEqual([12])
})

test('the app keeps new messages only for chats that were opened', () => {
  ChatStore.addChat(chatText(1))
  expect(ChatStore.messages(PEER).list).toEqual([])
  ChatStore.addChat(chatText(2))
  // What the user writes to somebody else is not for this chat.
  ChatStore.addChat(chatText(3, { sender: String(ME) }, { recv_user_id: 99 }))
  expect(seqs(ChatStore.messages(PEER))).toEqual([2])
})

test('read receipts, revocations and deletions change only their own messages', () => {
  const chat = ChatStore.messages(PEER)
  const own = { sender: String(ME) }
  for (const message of [text(1, own), text(2), text(3, own), text(4, own)])
    ChatStore.addChat(originMsgDataToChatData(message))
  ChatStore.markPeerRead(PEER)
  ChatStore.revokeChat('m2')
  ChatStore.deleteMsgByChatId(4)
  ChatStore.addChat(chatText(4, own))
  expect(chat.list.map(({ seq, isPeerRead, status }) => [seq, isPeerRead, status])).toEqual([
    [1, true, SENT],
    [2, false, REVOKED],
    [3, true, SENT],
  ])
})
