import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import type { ImConversation, ImMessage } from '@contract/relay'

/** A message, shared by the histories of both sides. */
export interface Message extends ImMessage {
  /** What `data` carries when one user wrote to another. */
  chat: IMChatData | null
}

/** An online notice is neither unread nor the last message of its conversation. */
const counts = (message: Message) => message.chat?.message_type !== MessageKind.ONLINE_NOTICE

/** Above every other order key. */
const PINNED = 1e12

/** One user's side of what was written between him and a peer. */
export class Conversation {
  unread = 0
  isPinned = false
  isListed = false
  /** A draft alone has brought it into the list. */
  isOnlyDraft = false
  draft: string | null = null
  /** Orders the conversations: the newest message, or what else brought this one up. */
  activity = 0
  /** Number of the owner's last push when the conversation last changed. */
  changed = 0
  last: Message | null = null
  /** In the order of `seq`. */
  #messages: Message[] = []

  constructor(readonly peer: string) {}

  get id(): string {
    return `c2c_${this.peer}`
  }

  get orderKey(): number {
    return this.activity + (this.isPinned ? PINNED : 0)
  }

  add(message: Message): void {
    this.#messages.push(message)
    if (!counts(message)) return
    this.last = message
    this.activity = message.seq
    this.isListed = true
    this.isOnlyDraft = false
    if (message.sender === this.peer) this.unread++
  }

  /** Newest first, older than the message with number `before`. */
  page(before: number, count: number): Message[] {
    const end = this.#position(before)
    return this.#messages.slice(Math.max(0, end - count), end).toReversed()
  }

  /** Marks what the peer wrote as read. False when nothing was new. */
  read(): boolean {
    this.unread = 0
    let isNew = false
    for (let index = this.#messages.length - 1; index >= 0; index--) {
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

  /** Takes a message that will not be read any more out of the count. */
  forget(message: Message): void {
    if (message.sender === this.peer && !message.is_peer_read && counts(message))
      this.unread = Math.max(0, this.unread - 1)
  }

  clear(): void {
    this.read()
    this.#messages = []
    this.last = null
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

  /** Where the message with this number stands, or would stand. */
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
