import { MessageKind } from '@contract/codes'
import type { CommonWordItem, QuickTextItem } from '@contract/records/chat'
import type { IMChatData, SendMediaMsgReq, SendMediaMsgRsp } from '@contract/records/im'
import type { ImMessage } from '@contract/relay'
import { makeAutoObservable, reaction } from 'mobx'
import type { MsgSendType } from '@/core/enums'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { pickFiles } from '@/platform/filePicker'
import { appState } from '../main/appState'
import { Conversations } from '../im/conversations'
import { TIM } from '../im/tim'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { upload } from '../media/upload'
import { UserModel } from '../mine/userModel'
import type { ChatRoom } from './chatRoom'
import { hasIntimacy } from './intimacyGate'
import { sendLimits } from './sendLimits'

/** Below it the prepared sentences help to begin. */
const ACQUAINTED = 5
const DRAFT_DELAY = 1000
/** A text that is on its way for longer than this is shown meanwhile. */
const SLOW = 500

type Send = (peer: number) => Promise<ImMessage | null>
type Media = Pick<SendMediaMsgReq, 'message_type' | 'link'> & { duration?: number }

/** What the user writes in one open chat, and every way to send something from there. */
export class ChatInput {
  text = ''
  /** A text that is taking long to get through. */
  waiting = ''
  #savedDraft = ''
  /** Topics and challenges whose answer is on its way. */
  #answering = new Set<number>()
  #ends: (() => void)[] = []
  readonly #room: ChatRoom

  constructor(room: ChatRoom) {
    this.#room = room
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get showsQuickTexts(): boolean {
    return !this.#room.isServicePair && this.#room.intimacy < ACQUAINTED
  }

  /** Resolves when the draft is back in its place. */
  async start(): Promise<void> {
    const { userId } = this.#room
    this.#ends = [
      EventManager.on('FIX_ILLEGAL_MSG', ({ room, name }) => {
        if (room === this.#room.room) this.text = name
      }),
      reaction(() => this.text, this.saveDraft, { delay: DRAFT_DELAY }),
      reaction(() => appState.isVisible, this.saveDraft),
    ]
    const conversation = Conversations.get(userId) ?? (await Conversations.fetch([userId]))[0]
    this.#savedDraft = conversation?.draft_text ?? ''
    if (this.text === '') this.text = this.#savedDraft
  }

  dispose(): void {
    for (const end of this.#ends) end()
    this.saveDraft()
  }

  saveDraft(): void {
    const draft = this.text.trim()
    if (draft === this.#savedDraft) return
    this.#savedDraft = draft
    void Conversations.setConversationDraft(this.#room.userId, draft)
  }

  /** Sends the text. It comes back into the field when it is refused. */
  async sendChat(): Promise<void> {
    const { text } = this
    if (!sendLimits.checkMsgTimeLimit('Text')) return
    if (text.trim() === '') return Toast.show('不能发送空内容噢')
    this.text = ''
    if (await this.#sendText(text, (peer) => TIM.sendTextMsg(peer, text, 'CHATDIALOG'))) return
    if (this.text === '') this.text = text
    this.saveDraft()
  }

  /** Whether a prepared sentence would go out now. */
  canSendText(): boolean {
    return sendLimits.checkMsgTimeLimit('Text')
  }

  sendQuickText(item: QuickTextItem): Promise<boolean> {
    return this.#sendText(item.content, (peer) => TIM.sendQuickTextMsg(peer, item))
  }

  sendCommonWord(item: CommonWordItem): Promise<boolean> {
    return this.#sendText(item.content, (peer) => TIM.sendCommonWordTextMsg(peer, item))
  }

  sendSubject(): Promise<boolean> {
    return this.#send('Subject', TIM.sendSubject)
  }

  async sendSticker(id: number): Promise<void> {
    await TIM.sendEmojiMsg(this.#room.userId, id)
  }

  /** Answers a topic of the peer with one of its options, counted from 1. */
  replySubject(topic: IMChatData, select: number): Promise<void> {
    return this.#answer(topic, () => TIM.sendReplySubject(topic, select))
  }

  /** Throws the dice for a challenge of the peer. */
  async replyDice(challenge: IMChatData): Promise<void> {
    const { ex } = challenge.attr as { ex?: number }
    if (ex === undefined || Date.now() > ex * 1000) return Toast.show('挑战已过期')
    await this.#answer(challenge, () => TIM.sendTruthOrDareReply(challenge))
  }

  /** Lets the user choose a picture and sends it. */
  async openPic(): Promise<void> {
    if (!(await this.#isOpen('图片消息功能', SystemConfig.getMediaMessageLimit))) return
    const [file] = await pickFiles('image', 1)
    if (!file) return
    await this.#sendMedia('Image', async () => ({
      message_type: MessageKind.PICTURE,
      link: await upload(file, 'PIC', 'CHAT_PIC'),
    }))
  }

  /** Whether the user may speak to this peer. He is told what is missing. */
  canSpeak(): Promise<boolean> {
    return this.#isOpen('语音消息功能', SystemConfig.getVoiceMediaMessageLimit)
  }

  async sendVoice(file: Blob, duration: number): Promise<void> {
    await this.#sendMedia('Voice', async () => ({
      message_type: MessageKind.VOICE,
      link: await upload(file, 'VOICE', 'USER_VOICE'),
      duration,
    }))
  }

  #send(kind: MsgSendType, send: Send): Promise<boolean> {
    return sendLimits.run(kind, async () => (await send(this.#room.userId)) !== null)
  }

  #sendText(text: string, send: Send): Promise<boolean> {
    return this.#send('Text', async (peer) => {
      const slow = setTimeout(() => (this.waiting = text), SLOW)
      const sent = await send(peer)
      clearTimeout(slow)
      this.waiting = ''
      return sent
    })
  }

  async #answer({ id }: IMChatData, send: () => Promise<unknown>): Promise<void> {
    if (id === null || this.#answering.has(id)) return
    this.#answering.add(id)
    await send()
    this.#answering.delete(id)
  }

  async #isOpen(feature: string, limit: number): Promise<boolean> {
    const { userId, peer, isServicePair } = this.#room
    if (SystemConfig.isAuditMode || isServicePair) return true
    try {
      if (await hasIntimacy(userId, limit)) return true
      void Popup.showRapidWarmingBS({ toUserId: userId, toAvatar: peer.avatar, feature, limit }, 'chat')
    } catch (error) {
      tellFailure(error)
    }
    return false
  }

  /** In most chats the server delivers what it has made. */
  #sendMedia(kind: MsgSendType, upload: () => Promise<Media>): Promise<boolean> {
    return sendLimits.run(kind, async () => {
      const made = await this.#makeMedia(upload)
      if (made?.customer_service === 1) return (await TIM.sendMediaMessage(made.message)) !== null
      if (made && Global.isBlackStatus) await TIM.insertLocalMsg(made.message)
      return made !== null
    })
  }

  /** The server makes a message from an uploaded file. Null when that failed: the user has been told. */
  async #makeMedia(upload: () => Promise<Media>): Promise<SendMediaMsgRsp | null> {
    Popup.showLoading('发送中')
    try {
      const media = await upload()
      const made = await Net.sendMediaMsg({ to_user_id: this.#room.userId, ...media })
      if (made.account) UserModel.userAccount = made.account
      return made
    } catch (error) {
      tellFailure(error)
      return null
    } finally {
      Popup.closeLoading()
    }
  }
}
