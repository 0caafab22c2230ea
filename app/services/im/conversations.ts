import { str } from '@contract/codec'
import { type ImConversation, relayCodes } from '@contract/relay'
import { makeAutoObservable, observable, runInAction } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { KeptRecords } from '@/core/keptRecords'
import { SystemConfig } from '@/core/systemConfig'
import { Toast } from '@/navigation/toast'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { DialogInfos } from '../chat/dialogInfos'
import { Net } from '../net'
import { ChatStore } from './chatStore'
import { imClient, isDone } from './imClient'
import { inBatches } from './inBatches'

/** A user id, or the name of an account that sends notices (`getNotifyAccount`, `getDynamicAccount`). */
type Peer = number | string

const START = '0'

const isKnown = (peer: Peer) => ChatDialogInfoModel.getInfoByUserId(Number(peer)) !== null

const idOf = (peer: Peer) => `c2c_${peer}`

const pinFailures: Record<number, string> = {
  [relayCodes.nothingToPin]: '还没有聊天消息无法置顶哦～',
  [relayCodes.tooManyPinned]: '置顶会话数已达上限哦～',
}

/** The conversations of the signed-in user. */
class ConversationStore {
  converTotalUnreadMsgCount = 0
  isLoaded = false
  isLoading = false
  hasFailed = false
  hasMore = true
  /** By peer: the conversations as the relay has last sent them, with the drafts of this device. */
  readonly #held = observable(new Map<string, ImConversation>(), { deep: false })
  /** The peers that have a row in the message tab. */
  readonly #listed = observable(new Set<string>())
  /** Drafts that the relay has not stored yet, by peer. */
  readonly #drafts = new KeptRecords('draft', str)
  #next = START
  #request: Promise<boolean> | null = null

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The rows of the message tab: pinned ones first, then the latest. */
  get conversationList(): ImConversation[] {
    const listed = [...this.#listed].flatMap((peer) => this.#held.get(peer) ?? [])
    return listed.sort((one, other) => other.order_key - one.order_key)
  }

  get systemConversation(): ImConversation | null {
    return this.get(SystemConfig.getNotifyAccount)
  }

  get dynamicConversation(): ImConversation | null {
    return this.get(SystemConfig.getDynamicAccount)
  }

  /** The number on the badge of the message tab: all unread messages except the notices about posts. */
  get converShowUnreadMsgCount(): number {
    return Math.max(0, this.converTotalUnreadMsgCount - (this.dynamicConversation?.unread_count ?? 0))
  }

  get unreadConversations(): ImConversation[] {
    return this.conversationList.filter((one) => one.unread_count > 0 && one.last_message)
  }

  get(peer: Peer): ImConversation | null {
    return this.#held.get(String(peer)) ?? null
  }

  /** The first conversation with unread messages, apart from the one with the peer `except`. */
  getUnreadConver(except: Peer): ImConversation | null {
    const isOther = (one: ImConversation) => one.user_id !== String(except)
    return this.conversationList.find((one) => isOther(one) && one.unread_count > 0) ?? null
  }

  /** Loads the first page again. False if that fails. */
  refresh(): Promise<boolean> {
    this.#next = START
    return this.#load()
  }

  /** Loads the next page, and further ones until a new row appears. */
  async more(): Promise<void> {
    const before = this.#listed.size
    const { session } = Global
    while (this.hasMore && this.#listed.size === before && session === Global.session) {
      await (this.#request ?? this.#load())
      if (this.hasFailed) return
    }
  }

  /** Fetches the conversations with these peers, and adds rows for those with people. Null if the fetch fails. */
  async fetch(peers: Peer[]): Promise<ImConversation[] | null> {
    const { data } = await imClient.call('conversations_by_id', { conversation_ids: peers.map(idOf) })
    await this.addConversations(data ?? [])
    return data
  }

  /** Adds rows for the conversations whose peers the server knows. False if the peers could not be loaded. */
  async addConversations(conversations: ImConversation[]): Promise<boolean> {
    const peers = this.#hold(conversations)
    if (!(await this.#getInfo(peers))) return false
    this.#list(peers.filter(isKnown))
    return true
  }

  /** Stores changed conversations. They get a row even if the server does not know the peer. */
  async updateConversations(conversations: ImConversation[]): Promise<void> {
    const peers = this.#hold(conversations)
    this.#list(peers.filter(isKnown))
    if (await DialogInfos.need(peers.map(Number))) this.#list(peers)
  }

  /** Stores new conversations. They get a row only if the server knows the peer. */
  async takeNewConversations(conversations: ImConversation[]): Promise<void> {
    const peers = this.#hold(conversations)
    if (await DialogInfos.need(peers.map(Number))) this.#list(peers.filter(isKnown))
  }

  async pinConversation(peer: Peer, isPinned: boolean): Promise<boolean> {
    const result = await imClient.call('pin_conversation', {
      conversation_id: idOf(peer),
      is_pinned: isPinned,
    })
    if (isDone(result, '置顶会话')) Toast.show(isPinned ? '已置顶' : '已取消置顶')
    else if (!isPinned) Toast.show(`置顶聊天失败：${result.code},${result.desc}`)
    else if (pinFailures[result.code]) Toast.show(pinFailures[result.code]!)
    return result.code === 0
  }

  /** Deletes the conversation with all its messages. */
  async tryToDeleteConversation(peer: Peer, { showToast = false } = {}): Promise<boolean> {
    const result = await imClient.call('delete_conversation', { conversation_id: idOf(peer) })
    if (!isDone(result, '删除会话')) {
      if (showToast) Toast.show('删除失败,请稍后重试')
      return false
    }
    // Waits for earlier events of this conversation, which would otherwise bring the row back.
    inBatches(() => this.#drop(peer))
    if (showToast) Toast.show('已删除')
    return true
  }

  async clearC2CHistoryMsg(peer: Peer): Promise<boolean> {
    const result = await imClient.call('clear_history', { peer: String(peer) })
    const isCleared = isDone(result, '删除消息')
    // Waits for earlier messages of this chat, which would otherwise come back.
    if (isCleared) inBatches(() => ChatStore.deleteChatList(Number(peer)))
    Toast.show(isCleared ? '已清空' : '清空失败,请稍后重试')
    return isCleared
  }

  /** The draft, if this window has it already; otherwise empty. */
  heldDraft(peer: Peer): string {
    return this.#drafts.get(String(peer)) ?? this.get(peer)?.draft_text ?? ''
  }

  /** The draft, which is first loaded if necessary. Null if that fails. */
  async draftOf(peer: Peer): Promise<string | null> {
    const isHeld = this.#drafts.get(String(peer)) !== undefined || this.get(peer) !== null
    return isHeld || (await this.fetch([peer])) ? this.heldDraft(peer) : null
  }

  /** Sends a draft to the relay, and keeps it on the device until the relay has stored it. */
  async setConversationDraft(peer: Peer, text: string): Promise<void> {
    const [key, draft_text] = [String(peer), text.trim()]
    const held = this.get(peer)
    this.#drafts.set(key, draft_text)
    if (held) this.#hold([held])
    const result = await imClient.call('set_draft', { conversation_id: idOf(peer), draft_text })
    if (!isDone(result, '保存会话草稿') || this.#drafts.get(key) !== draft_text) return
    this.#drafts.delete(key)
    if (draft_text === '' && held && !held.last_message) await this.#dropIfGone(key)
  }

  /** Saves drafts and loads the list, if that has failed while the relay could not be reached. */
  catchUp(): void {
    for (const [peer, text] of this.#drafts.entries()) void this.setConversationDraft(peer, text)
    if (this.hasFailed) void this.refresh()
  }

  async markC2CMessageAsRead(peer: Peer): Promise<void> {
    isDone(await imClient.call('mark_read', { peer: String(peer) }), '设置单个会话已读')
  }

  async markAllMessageAsRead(): Promise<void> {
    isDone(await imClient.call('mark_all_read'), '设置所有会话已读')
  }

  clear(): void {
    this.#held.clear()
    this.#listed.clear()
    this.#request = null
    this.#next = START
    this.converTotalUnreadMsgCount = 0
    this.isLoaded = this.isLoading = this.hasFailed = false
    this.hasMore = true
  }

  #load(): Promise<boolean> {
    this.isLoading = true
    this.hasFailed = false
    const request: Promise<boolean> = this.#loadPage(() => this.#request === request).finally(() => {
      if (this.#request !== request) return
      this.#request = null
      this.isLoading = false
    })
    return (this.#request = request)
  }

  async #loadPage(isCurrent: () => boolean): Promise<boolean> {
    const after = this.#next
    const result = await imClient.call('conversations', { after })
    const page = isDone(result, '获取会话列表') ? result.data : null
    if (page && after === START && isCurrent()) this.#dropAllBut(page.list)
    const isListed = page !== null && (await this.addConversations(page.list))
    // A refresh has begun meanwhile, or the account has changed.
    if (!isCurrent()) return true
    this.hasFailed = !isListed
    if (!isListed) return false
    this.#next = page.next
    this.hasMore = !page.is_finished
    this.isLoaded = true
    return true
  }

  /**
   * Removes all rows that are not on the new first page: some may have been deleted in another window. The next pages
   * bring back the others.
   */
  #dropAllBut(conversations: ImConversation[]): void {
    const kept = new Set(conversations.map((one) => one.user_id))
    const dropped = [...this.#listed].filter((peer) => !kept.has(peer))
    runInAction(() => {
      for (const peers of [this.#listed, this.#held]) dropped.forEach((peer) => peers.delete(peer))
    })
  }

  #drop(peer: Peer): void {
    runInAction(() => {
      this.#held.delete(String(peer))
      this.#listed.delete(String(peer))
      this.#drafts.delete(String(peer))
      ChatStore.deleteChatList(Number(peer))
    })
  }

  /** Removes a conversation that had nothing but a draft, if the relay has removed it. */
  async #dropIfGone(peer: string): Promise<void> {
    const { data } = await imClient.call('conversations_by_id', { conversation_ids: [idOf(peer)] })
    if (data?.length !== 0) return
    runInAction(() => [this.#held, this.#listed].forEach((peers) => peers.delete(peer)))
  }

  /** Stores the conversations. Returns the peers that may have a row: all but the notice accounts. */
  #hold(conversations: ImConversation[]): string[] {
    const withDraft = (one: ImConversation) => ({
      ...one,
      draft_text: this.#drafts.get(one.user_id) ?? one.draft_text,
    })
    this.#held.merge(conversations.map((one) => [one.user_id, withDraft(one)]))
    return conversations.filter((one) => !this.#isNotice(one)).map((one) => one.user_id)
  }

  #list(peers: string[]): void {
    runInAction(() => peers.forEach((peer) => this.#listed.add(peer)))
  }

  #isNotice({ user_id }: ImConversation): boolean {
    return user_id === SystemConfig.getNotifyAccount || user_id === SystemConfig.getDynamicAccount
  }

  /** Loads the names and pictures of these people for their rows. False if that fails. */
  async #getInfo(peers: string[]): Promise<boolean> {
    try {
      if (peers.length > 0) await Net.getChatDialogInfo(peers)
      return true
    } catch {
      return false
    }
  }
}

export const Conversations = new ConversationStore()

atLogout(Conversations.clear)
