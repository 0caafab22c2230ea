import { REVOKED } from '@contract/codes'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { type ChatMessage, originMsgDataToChatData } from './convert'
import { MessageList } from './messageList'

export type ChatMessages = MessageList<ChatMessage>

const PAGE_LENGTH = 20

/**
 * The messages of the chats that the user has opened. The relay's events keep a loaded list complete, so opening the
 * chat again needs no request.
 */
class ChatStoreService {
  /** The peers of the open chat views. Two views may show the same peer. */
  openPeers: number[] = []
  #chats = new Map<number, ChatMessages>()
  /** Server ids of messages that have failed after they seemed to be sent. */
  #failed = new Set<number>()

  constructor() {
    makeAutoObservable(this, { openPeers: observableRef, messages: false }, { autoBind: true })
  }

  /** Whether a chat view is open, perhaps beneath another page. New messages then show no banner. */
  get isChatting(): boolean {
    return this.openPeers.length > 0
  }

  /** The messages with a peer. At first the list is empty, and the caller has to load it. */
  messages(peer: number): ChatMessages {
    let chat = this.#chats.get(peer)
    if (!chat) {
      chat = new MessageList({
        peer: () => String(peer),
        pageLength: PAGE_LENGTH,
        read: originMsgDataToChatData,
      })
      this.#chats.set(peer, chat)
    }
    return chat
  }

  /** Registers an open chat view. Returns a function that removes it. */
  open(peer: number): () => void {
    this.openPeers = [...this.openPeers, peer]
    return () => {
      const index = this.openPeers.indexOf(peer)
      this.openPeers = this.openPeers.filter((_, other) => other !== index)
    }
  }

  /** Adds a message, or updates it if it is listed. Messages of chats that the user has not opened are ignored. */
  addChat(message: ChatMessage): void {
    const { id, isSelf, recv_user_id, send_user_id } = message
    if (id === null || !this.#failed.has(id))
      this.#chats.get(isSelf ? recv_user_id : send_user_id)?.add(message)
  }

  revokeChat(msgId: string): void {
    for (const chat of this.#chats.values()) {
      const message = chat.find(msgId)
      if (message) chat.add({ ...message, status: REVOKED })
    }
  }

  /** Marks the user's messages to this peer as read. */
  markPeerRead(peer: number): void {
    const chat = this.#chats.get(peer)
    if (!chat) return
    // Newest first. If a message is already marked as read, so are all older ones.
    for (let index = chat.list.length - 1; index >= 0; index--) {
      const message = chat.list[index]!
      if (!message.isSelf) continue
      if (message.isPeerRead) return
      chat.add({ ...message, isPeerRead: true })
    }
  }

  /** Removes a message that the server has refused after it seemed to be sent. */
  deleteMsgByChatId(chatId: number): void {
    this.#failed.add(chatId)
    for (const chat of this.#chats.values()) {
      const message = chat.list.findLast(({ id }) => id === chatId)
      if (message) chat.remove(message)
    }
  }

  deleteChatList(peer: number): void {
    void this.#chats.get(peer)?.empty()
  }

  /** Messages may have been missed: loads the open chats again, and the others when they are next opened. */
  startAnew(): void {
    for (const [peer, chat] of this.#chats) {
      if (!this.openPeers.includes(peer)) this.#chats.delete(peer)
      else if (chat.isLoaded) void chat.refresh()
    }
  }

  clear(): void {
    this.#chats.clear()
    this.#failed.clear()
    this.openPeers = []
  }
}

export const ChatStore = new ChatStoreService()

atLogout(ChatStore.clear)
