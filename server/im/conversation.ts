import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import type { ImConversation, ImMessage } from '@contract/relay'

/** A message, shared by the histories of both sides. */
export interface Message extends ImMessage {
  /** The chat message in `data`; null if `data` is a signal. */
  chat: IMChatData | null
}

/** Whether a message changes the unread count and the last message of its conversation. Online notices do not. */
const counts = (message: Message) => message.chat?.message_type !== MessageKind.ONLINE_NOTICE

/** Added to the order key of pinned conversations, to put them above all others. */
const PINNED = 1e12

/** One user's side of the conversation with a peer. */
export class Conversation {
  isPinned = false
  isListed = false
  /** The conversation is only in the list because it has a draft. */
  isOnlyDraft = false
  draft: string | null = null
  /**
   * The place in the list of conversations: the highest number comes first. It is the `seq` of the newest message or,
   * if there is only a draft, a number that was taken from the same series when the draft was first saved.
   */
  activity = 0
  /**
   * The number of the first push after the last change; 0 if the conversation has never changed. A window that got only
   * earlier pushes may have missed the change.
   */
  changed = 0
  last: Message | null = null
  /** In the order of `seq`. */
  #messages: Message[] = []
  /** The unread messages, the oldest first, each with the number of the push that brought it. */
  readonly #unread = new Map<Message, number>()

  constructor(readonly peer: string) {}

  get id(): string {
    return `c2c_${this.peer}`
  }

  get unread(): number {
    return this.#unread.size
  }

  get orderKey(): number {
    return this.activity + (this.isPinned ? PINNED : 0)
  }

  /** `push` is the number of the push that brings the message to the user. */
  add(message: Message, push = 0): void {
    this.#messages.push(message)
    if (!counts(message)) return
    this.last = message
    this.activity = message.seq
    this.isListed = true
    this.isOnlyDraft = false
    if (message.sender === this.peer) this.#unread.set(message, push)
  }

  /** Up to `count` messages whose `seq` is lower than `before`, the newest first. */
  page(before: number, count: number): Message[] {
    const end = this.#position(before)
    return this.#messages.slice(Math.max(0, end - count), end).toReversed()
  }

  /** Marks what the peer wrote as read, up to the push with this number. False when nothing was new. */
  read(lastPush = Infinity): boolean {
    for (const [message, push] of this.#unread) if (push <= lastPush) this.#unread.delete(message)
    // Marks only older messages than the oldest unread one. Otherwise the next call would end at a newer marked message.
    const [oldest] = this.#unread.keys()
    const end = oldest ? this.#position(oldest.seq) : this.#messages.length
    let isNew = false
    for (let index = end - 1; index >= 0; index--) {
      const message = this.#messages[index]!
      if (message.sender !== this.peer) continue
      if (message.is_peer_read) break
      message.is_peer_read = isNew = true
    }
    return isNew
  }

  has(message: Message): boolean {
    return this.#messages[this.#position(message.seq)] === message
  }

  remove(message: Message): void {
    if (!this.has(message)) return
    this.#messages.splice(this.#position(message.seq), 1)
    this.forget(message)
    if (this.last === message) this.last = this.#messages.findLast(counts) ?? null
  }

  /** No longer counts a message as unread, since it was revoked or removed, or tells the user nothing new. */
  forget(message: Message): void {
    this.#unread.delete(message)
  }

  /** Removes all messages except the unread ones. */
  clear(): void {
    this.#messages = [...this.#unread.keys()]
    this.last = this.#messages.at(-1) ?? null
  }

  view(): ImConversation {
    return {
      conversation_id: this.id,
      user_id: this.peer,
      unread_count: this.unread,
      order_key: this.orderKey,
      is_pinned: this.isPinned,
      draft_text: this.draft,
      last_message: this.last,
      custom_data: '',
    }
  }

  /** The index of the message with this `seq`, or the index where it would be. */
  #position(seq: number): number {
    let from = 0
    let to = this.#messages.length
    while (from < to) {
      const middle = (from + to) >> 1
      if (this.#messages[middle]!.seq < seq) from = middle + 1
      else to = middle
    }
    return from
  }
}
