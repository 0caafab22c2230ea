import { randomBytes } from 'node:crypto'
import type { Draft, Infer } from '@contract/codec'
import { REVOKED, SENT } from '@contract/codes'
import { IMChatData } from '@contract/records/im'
import { relayCodes } from '@contract/relay'
import { type SignalType, signals } from '@contract/signals'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { deleteUnused } from '../media/unused'
import { MINUTE, SECOND } from '../time'
import type { World } from '../world'
import { pushText } from './compose'
import type { Message } from './conversation'
import { Mailbox } from './mailbox'
import { isMomentary, noticeAccounts, notes } from './signals'

const REVOKABLE = 2 * MINUTE

/** The sender of signals that are not notices. It has no account and no conversation. */
const SERVER = 'kv-server'

interface Origin {
  clientId?: string
  /** Only the sender sees the message. */
  isHidden?: boolean
  status?: number
}

/** All messages of users and of the server, and their way to the receivers. */
export class Messages {
  /** Functions that run for every chat message that has reached its receiver. */
  readonly onDelivered: ((record: IMChatData) => void)[] = []

  readonly #mailboxes = new Map<number, Mailbox>()
  readonly #messages = new Map<string, Message>()
  readonly #chats = new Map<number, Message>()
  #last = 0

  constructor(private readonly world: World) {}

  /** Deletes all conversations of a user. The other side keeps its own. */
  forget(userId: number): void {
    this.#mailboxes.delete(userId)
  }

  mailbox(userId: number): Mailbox {
    let mailbox = this.#mailboxes.get(userId)
    if (!mailbox) this.#mailboxes.set(userId, (mailbox = new Mailbox()))
    return mailbox
  }

  /** The messages of a user that are still in the history of the user or of a peer. */
  writtenBy(userId: number): Message[] {
    const own = String(userId)
    return [...this.#mailboxes].flatMap(([owner, { conversations }]) => {
      const chats = owner === userId ? [...conversations.values()] : [conversations.get(own)]
      return chats
        .flatMap((chat) => chat?.page(Infinity, Infinity) ?? [])
        .filter(({ sender }) => sender === own)
    })
  }

  find(msgId: string): Message | undefined {
    return this.#messages.get(msgId)
  }

  /** The chat message whose record has this id, unless it was revoked. */
  findChat(id: number): IMChatData | undefined {
    const message = this.#chats.get(id)
    return message?.status === SENT ? (message.chat ?? undefined) : undefined
  }

  /** A number that no message and no record has yet. */
  nextId(): number {
    return ++this.#last
  }

  /**
   * Stores a finished message and pushes it to both sides: to the receiver as `new_message`, to the sender as
   * `message_modified`. A hidden message is only added to the sender's history.
   */
  post(record: IMChatData, { clientId, isHidden = false, status = SENT }: Origin = {}): Message {
    const { send_user_id: from, recv_user_id: to } = record
    const message = this.#message(String(from), to, writeChat(record))
    Object.assign(message, { status, client_id: clientId ?? null, chat: record })
    this.#messages.set(message.msg_id, message)
    this.#chats.set(record.id!, message)
    if (!isHidden) {
      this.#put(to, String(from), message, 'new_message')
      this.#put(from, String(to), message, 'message_modified')
      for (const hear of this.onDelivered) hear(record)
    } else this.#put(from, String(to), message)
    return message
  }

  /** Sends a signal of the server to a user. `msg` is the text of the push notification. */
  signal<K extends Exclude<SignalType, 'send_message'>>(
    userId: number,
    type: K,
    payload: Draft<Infer<(typeof signals)[K]>>,
    msg = '',
  ): void {
    if (this.world.accounts.get(userId)?.is_gone) return
    const note = notes[type] as ((world: World, userId: number, payload: unknown) => void) | undefined
    note?.(this.world, userId, payload)
    const data = JSON.stringify({ type, msg, data: signals[type].write(payload as never) })
    const account = noticeAccounts[type]
    const message = this.#message(account ?? SERVER, userId, data)
    message.from_server = true
    if (account) {
      this.#messages.set(message.msg_id, message)
      this.#put(userId, account, message, 'new_message')
    } else this.mailbox(userId).push('new_message', message, !isMomentary(type))
  }

  revoke(user: Account, msgId: string): void {
    const message = this.#messages.get(msgId)
    if (!message?.chat || message.chat.send_user_id !== user.id)
      throw new Refusal(relayCodes.refused, '消息不存在')
    if (message.status === REVOKED) return
    const age = this.world.now() - message.timestamp * SECOND
    // `timestamp` is in whole seconds, so the message may be up to a second younger.
    if (age >= REVOKABLE + SECOND) throw new Refusal(relayCodes.revokeTooLate, '不能撤回发送超过两分钟的消息')
    const { link } = message.chat.attr
    message.status = REVOKED
    message.chat = { ...message.chat, content: '撤回了一条消息', attr: {} }
    message.data = writeChat(message.chat)
    for (const [owner, peer] of [
      [user.id, message.receiver],
      [message.chat.recv_user_id, message.sender],
    ] as const) {
      const mailbox = this.mailbox(owner)
      const conversation = mailbox.conversations.get(peer)
      // Users who never got the message, or have deleted it, are not told.
      if (!conversation?.has(message)) continue
      conversation.forget(message)
      mailbox.push('message_revoked', { msg_id: msgId })
      mailbox.changed(conversation)
    }
    if (link) deleteUnused(this.world, user, [String(link)])
  }

  /** Whether this user has just revoked this message to that peer. */
  hasRevoked(user: Account, peer: number, chatId: number): boolean {
    const message = this.#chats.get(chatId)
    return (
      message?.chat?.send_user_id === user.id &&
      message.chat.recv_user_id === peer &&
      message.status === REVOKED &&
      this.world.now() - message.timestamp * SECOND < 2 * REVOKABLE
    )
  }

  /** Marks what the peer wrote as read, up to the push with this number. */
  read(userId: number, peer: string, lastPush?: number): void {
    const mailbox = this.mailbox(userId)
    const conversation = mailbox.conversations.get(peer)
    if (!conversation?.read(lastPush)) return
    mailbox.changed(conversation)
    const other = this.#mailboxes.get(Number(peer))
    if (!other) return
    // A receipt is about all messages, so it waits until the newest ones are read, too.
    if (conversation.unread === 0) other.push('read_receipt', { user_id: String(userId) })
    other.changed(other.with(String(userId)))
  }

  /** Removes a message from one user's history. */
  remove(userId: number, message: Message): void {
    const mailbox = this.mailbox(userId)
    const peer = message.sender === String(userId) ? message.receiver : message.sender
    const conversation = mailbox.conversations.get(peer)
    if (!conversation) return
    conversation.remove(message)
    mailbox.changed(conversation)
  }

  #put(userId: number, peer: string, message: Message, push?: 'new_message' | 'message_modified'): void {
    const mailbox = this.mailbox(userId)
    const conversation = mailbox.with(peer)
    conversation.add(message, mailbox.log.last + 1)
    if (push) mailbox.push(push, message)
    mailbox.changed(conversation)
  }

  #message(sender: string, receiver: number, data: string): Message {
    const seq = this.nextId()
    return {
      msg_id: `${seq}-${randomBytes(4).toString('hex')}`,
      seq,
      sender,
      receiver: String(receiver),
      timestamp: Math.floor(this.world.now() / SECOND),
      data,
      status: SENT,
      is_peer_read: false,
      from_server: false,
      client_id: null,
      chat: null,
    }
  }
}

const writeChat = (record: IMChatData) =>
  JSON.stringify({
    type: 'send_message',
    msg: pushText(record.message_type, record.content),
    data: IMChatData.write(record),
  })
