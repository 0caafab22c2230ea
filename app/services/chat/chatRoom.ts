import type { IMChatDialogInfo } from '@contract/records/im'
import type { ToChatUserInfo } from '@contract/records/otherUser'
import { makeAutoObservable, reaction } from 'mobx'
import { EventManager } from '@/core/events'
import { ServerRefusal } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { isSessionOver } from '../errorCodes'
import { type ChatMessages, ChatStore } from '../im/chatStore'
import { type ChatMessage, getRoomFlagByUserID } from '../im/convert'
import { Conversations } from '../im/conversations'
import { Outbox, type OutgoingText } from '../im/outbox'
import { relayState } from '../im/relayState'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { UserModel } from '../mine/userModel'
import { VoicePlayer } from '../media/voicePlayer'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { ChatSetting } from './chatSetting'
import { ChatUserInfoData } from './chatUserInfoData'
import { RowChoice } from './messageRows'
import { Drafts } from './drafts'
import { UserIntimacyModel } from './peerModels'
import { Stickers } from './stickers'
import { TopBanners } from '../messages/topBanners'

/** Pages of older messages that are loaded together: each time a list grows, the browser paints all of it again. */
const OLDER_PAGES = 3

/** One open chat page: its peer and its messages. */
export class ChatRoom {
  readonly userId: number
  readonly messages: ChatMessages
  readonly #choice = new RowChoice()
  #ends: (() => void)[] = []
  readonly #onGone: () => void

  /** `onGone` closes the page when the peer's account is gone. */
  constructor(
    readonly peer: ChatDialogParams,
    onGone: () => void,
  ) {
    this.userId = peer.userId
    this.messages = ChatStore.messages(peer.userId)
    this.#onGone = onGone
    makeAutoObservable(this, { peer: false, userId: false, messages: false }, { autoBind: true })
  }

  /** The key of this chat, which is also the `room_flg` of its messages. */
  get room(): string {
    return getRoomFlagByUserID(this.userId)
  }

  /** Whether the user or the peer is an official account. Then there are no intimacy limits, warning or info card. */
  get isServicePair(): boolean {
    return UserModel.isServicePair(this.peer.groupFlg)
  }

  /** The info card about the peer; null until it is loaded. */
  get card(): ToChatUserInfo | null {
    return ChatUserInfoData.card(this.userId)
  }

  get info(): IMChatDialogInfo | null {
    return ChatDialogInfoModel.getInfoByUserId(this.userId)
  }

  get intimacy(): number {
    return UserIntimacyModel.get(this.userId)
  }

  /** Whether the user gets a reward for answering this peer now. */
  get hasReplyAward(): boolean {
    return Boolean(this.info?.reply_award_expire_time)
  }

  /** The messages to show, the oldest first. */
  get rows(): ChatMessage[] {
    return this.#choice.rows(this.messages.list, SystemConfig.isAuditMode)
  }

  /** The user's texts that are still being sent after half a second. */
  get outgoing(): OutgoingText[] {
    return Outbox.slowTo(this.userId)
  }

  /** The id of another peer with unread messages. */
  get nextUnread(): number | null {
    const userId = Number(Conversations.getUnreadConver(this.userId)?.user_id)
    return ChatDialogInfoModel.getInfoByUserId(userId) && userId
  }

  start(): void {
    this.#ends = [
      ChatStore.open(this.userId),
      reaction(
        () => relayState.isReachable,
        (isReachable) => isReachable && this.#catchUp(),
      ),
      EventManager.on('NOT_FOUND', () => void this.#leaveIfGone()),
    ]
    // Loads what later taps need, so that they do not have to wait for it.
    const { intimacyConfig, commonWords } = ChatSetting
    for (const held of [intimacyConfig, commonWords, Stickers.packs]) void untilLoaded(held.get)
    TopBanners.messagesSeen()
    if (!this.messages.isLoaded) void this.loadMore()
    void this.#loadCard()
  }

  dispose(): void {
    for (const end of this.#ends) end()
    this.#ends = []
    if (VoicePlayer.playing && this.messages.find(VoicePlayer.playing)) VoicePlayer.fprStop()
  }

  /** The peer's info card, for a tap that needs it. If it is missing, it is requested once more. */
  async getCard(): Promise<ToChatUserInfo | null> {
    if (!this.card) await ChatUserInfoData.load(this.userId).catch(tellFailure)
    return this.card
  }

  /** Fetches older messages until at least one of them is shown in the chat, which hides some kinds. */
  async loadMore(): Promise<void> {
    const { messages } = this
    const before = this.rows.length
    const isDone = () => messages.isLoading || messages.hasFailed || !messages.hasMore || !this.#ends.length
    if (messages.isLoading) return
    do await messages.more(messages.isLoaded ? OLDER_PAGES : 1)
    while (this.rows.length === before && !isDone())
  }

  /** Loads what could not be loaded while the message service was out of reach. */
  #catchUp(): void {
    if (!this.card) void this.#loadCard()
    void Drafts.load(this.userId)
    if (this.messages.hasFailed) void this.loadMore()
  }

  async #loadCard(): Promise<void> {
    try {
      await ChatUserInfoData.load(this.userId)
    } catch (error) {
      if (error instanceof ServerRefusal && !isSessionOver(error)) await this.#leaveIfGone()
    }
  }

  /** Deletes the chat if the peer's account is gone. The server refuses all requests about such an account. */
  async #leaveIfGone(): Promise<void> {
    // The stored record may be from before the account was gone.
    await Net.getChatDialogInfo([this.userId]).catch(() => {})
    if (!ChatDialogInfoModel.isGone(this.userId)) return
    await Conversations.tryToDeleteConversation(this.userId)
    Drafts.drop(this.userId)
    if (this.#ends.length === 0) return
    this.dispose()
    this.#onGone()
  }
}
