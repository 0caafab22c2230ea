import type { Infer } from '@contract/codec'
import { RelayPush, type RelayPushes, relayPushes } from '@contract/relay'
import { SECOND } from '../time'
import type { Refusal } from '../api/refusal'
import { Conversation, type Message } from './conversation'
import { PushLog } from './pushLog'

/** The connection to the user's window. Each user has only one. */
export interface UserWindow {
  name: string
  send(text: string): void
  close(): void
}

/** How long a user still counts as online without a window, so that a reload does not look like coming online. */
const GRACE = 30 * SECOND
/** A user whose window has sent nothing for this long may have lost the connection. */
const SILENCE = 15 * SECOND

/** What the relay keeps for one user, and the connection to the user's window. */
export class Mailbox {
  readonly conversations = new Map<string, Conversation>()
  readonly log = new PushLog()
  /** The results of the user's latest messages, by `client_id`: a repeat gets the same answer. */
  readonly sent = new Map<string, Message | Refusal>()
  window: UserWindow | null = null
  /** The name of the window that was connected last. */
  lastWindow: string | null = null
  /** When the window last sent something. */
  heard = -Infinity

  #left = -Infinity
  readonly #changed = new Set<Conversation>()
  readonly #new = new Set<Conversation>()

  isPresent(now: number): boolean {
    return this.window !== null || now - this.#left < GRACE
  }

  /** Whether a call or match would reach the user now. Stricter than `isPresent`. */
  isListening(now: number): boolean {
    return this.window !== null && now - this.heard < SILENCE
  }

  /** Connects the window, and returns the pushes that it missed, or null if these are no longer kept. */
  open(window: UserWindow, lastPush: number | null): string[] | null {
    this.window = window
    this.lastWindow = window.name
    const missed = this.log.since(lastPush ?? this.log.delivered)
    this.log.delivered = this.log.last
    return missed
  }

  /** The window is disconnected, perhaps only for a moment. */
  close(now: number): void {
    this.window = null
    this.#left = now
  }

  /** The user has logged out. */
  leave(): void {
    this.close(-Infinity)
  }

  /** Sends a push to the window. With `isKept`, a disconnected window gets the push when it reconnects. */
  push<K extends keyof RelayPushes>(push: K, body: Infer<RelayPushes[K]>, isKept = true): void {
    const codec = relayPushes[push]
    const write = (number: number | null) =>
      JSON.stringify(RelayPush.write({ push, number, body: codec.write(body as never) }))
    const text = isKept ? this.log.add(write) : write(null)
    if (!this.window) return
    this.log.delivered = this.log.last
    this.window.send(text)
  }

  with(peer: string): Conversation {
    let conversation = this.conversations.get(peer)
    if (!conversation) this.conversations.set(peer, (conversation = new Conversation(peer)))
    return conversation
  }

  get unread(): number {
    let unread = 0
    for (const conversation of this.conversations.values()) unread += conversation.unread
    return unread
  }

  /** Tells the window that a conversation has changed. Changes at the same moment go out together. */
  changed(conversation: Conversation): void {
    if (!conversation.isListed) return
    if (this.#changed.size === 0) setImmediate(() => this.#tellChanges())
    this.#changed.add(conversation)
    if (conversation.changed === 0) this.#new.add(conversation)
    conversation.changed = this.log.last + 1
  }

  /** Sends a reconnected window the conversations that have changed since the push with this number. */
  tellChangesSince(push: number): void {
    this.#tell([...this.conversations.values()].filter((one) => one.isListed && one.changed > push))
  }

  #tellChanges(): void {
    const changed = [...this.#changed].filter((one) => this.conversations.get(one.peer) === one)
    const isNew = (one: Conversation) => this.#new.has(one)
    const added = changed.filter(isNew).map((one) => one.view())
    if (added.length > 0) this.push('new_conversations', added, false)
    this.#tell(changed.filter((one) => !isNew(one)))
    this.#new.clear()
    this.#changed.clear()
  }

  #tell(conversations: Conversation[]): void {
    const views = conversations.map((one) => one.view())
    if (views.length > 0) this.push('conversations_changed', views, false)
    this.push('total_unread', this.unread, false)
  }
}
