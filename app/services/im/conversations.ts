import { type ImConversation, relayCodes } from '@contract/relay'
import { makeAutoObservable, observable, runInAction } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Toast } from '@/navigation/toast'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { Net } from '../net'
import { ChatStore } from './chatStore'
import { imClient, isDone } from './imClient'

type Peer = number | string

const START = '0'

const idOf = (peer: Peer) => `c2c_${peer}`

const pinFailures: Record<number, string> = {
  [relayCodes.nothingToPin]: '还没有聊天消息无法置顶哦～',
  [relayCodes.tooManyPinned]: '置顶会话数已达上限哦～',
}

/** The conversations of the signed-in user. Every operation takes the peer: a user id or a notice account. */
class ConversationStore {
  converTotalUnreadMsgCount = 0
  isLoaded = false
  hasFailed = false
  hasMore = true
  /** By peer, as the relay last told them. */
  readonly #held = observable(new Map<string, ImConversation>(), { deep: false })
  /** The peers that have a row. */
  readonly #listed = observable(new Set<string>())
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

  /** What the badge of the message tab counts: everything but the answers to posts. */
  get converShowUnreadMsgCount(): number {
    return Math.max(0, this.converTotalUnreadMsgCount - (this.dynamicConversation?.unread_count ?? 0))
  }

  get unreadConversations(): ImConversation[] {
    return this.conversationList.filter((one) => one.unread_count > 0 && one.last_message)
  }

  get(peer: Peer): ImConversation | null {
    return this.#held.get(String(peer)) ?? null
  }

  /** The first other conversation with something unread. */
  getUnreadConver(except: Peer): ImConversation | null {
    const isOther = (one: ImConversation) => one.user_id !== String(except)
    return this.conversationList.find((one) => isOther(one) && one.unread_count > 0) ?? null
  }

  /** Loads the first page again. False when the relay does not answer. */
  refresh(): Promise<boolean> {
    this.#next = START
    return this.#load()
  }

  /** Loads pages until there is something new to see. */
  async more(): Promise<void> {
    const before = this.#listed.size
    while (this.hasMore && this.#listed.size === before) {
      await (this.#request ?? this.#load())
      if (this.hasFailed) return
    }
  }

  /** Asks for single conversations, which need not be on a loaded page. */
  async fetch(peers: Peer[]): Promise<ImConversation[]> {
    const { data } = await imClient.call('conversations_by_id', { conversation_ids: peers.map(idOf) })
    await this.addConversations(data ?? [])
    return data ?? []
  }

  /** Lists those whose peers the server knows. False when the account has changed meanwhile. */
  async addConversations(conversations: ImConversation[]): Promise<boolean> {
    this.#hold(conversations)
    const peers = conversations.filter((one) => !this.#isNotice(one)).map((one) => one.user_id)
    const isCurrent = await this.#getInfo(peers)
    const known = peers.filter((peer) => ChatDialogInfoModel.getInfoByUserId(Number(peer)))
    if (isCurrent) this.#list(known)
    return isCurrent
  }

  /** Something has happened in these: they are listed whatever is known of their peers. */
  async updateConversations(conversations: ImConversation[]): Promise<void> {
    this.#hold(conversations)
    const peers = conversations.filter((one) => !this.#isNotice(one)).map((one) => one.user_id)
    const unknown = peers.filter((peer) => !ChatDialogInfoModel.getInfoByUserId(Number(peer)))
    if (await this.#getInfo(unknown)) this.#list(peers)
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
    if (!isDone(result, '删除会话')) return false
    runInAction(() => {
      this.#held.delete(String(peer))
      this.#listed.delete(String(peer))
      ChatStore.deleteChatList(Number(peer))
    })
    if (showToast) Toast.show('已删除')
    return true
  }

  async clearC2CHistoryMsg(peer: Peer): Promise<boolean> {
    const result = await imClient.call('clear_history', { peer: String(peer) })
    if (!isDone(result, '删除消息')) return false
    ChatStore.deleteChatList(Number(peer))
    Toast.show('已清空')
    return true
  }

  async setConversationDraft(peer: Peer, text: string): Promise<void> {
    const draft = { conversation_id: idOf(peer), draft_text: text.trim() }
    isDone(await imClient.call('set_draft', draft), '保存会话草稿')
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
    this.isLoaded = this.hasFailed = false
    this.hasMore = true
  }

  #load(): Promise<boolean> {
    this.hasFailed = false
    const request = this.#loadPage().finally(() => {
      if (this.#request === request) this.#request = null
    })
    return (this.#request = request)
  }

  async #loadPage(): Promise<boolean> {
    const after = this.#next
    const result = await imClient.call('conversations', { after })
    // A refresh has begun meanwhile.
    if (after !== this.#next) return true
    this.hasFailed = !isDone(result, '获取会话列表')
    if (!result.data) return false
    const { list, next, is_finished } = result.data
    this.#next = next
    this.hasMore = !is_finished
    if (await this.addConversations(list)) this.isLoaded = true
    return true
  }

  #hold(conversations: ImConversation[]): void {
    this.#held.merge(conversations.map((one) => [one.user_id, one]))
  }

  #list(peers: string[]): void {
    runInAction(() => peers.forEach((peer) => this.#listed.add(peer)))
  }

  #isNotice({ user_id }: ImConversation): boolean {
    return user_id === SystemConfig.getNotifyAccount || user_id === SystemConfig.getDynamicAccount
  }

  /** Asks for what the rows show of these people. False when the account has changed meanwhile. */
  async #getInfo(peers: string[]): Promise<boolean> {
    const { session } = Global
    if (peers.length > 0) await Net.getChatDialogInfo(peers).catch(() => {})
    return session === Global.session
  }
}

export const Conversations = new ConversationStore()

atLogout(Conversations.clear)
