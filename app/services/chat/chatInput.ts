import type { CommonWordItem, QuickTextItem } from '@contract/records/chat'
import type { IMChatData } from '@contract/records/im'
import type { ImMessage } from '@contract/relay'
import { makeAutoObservable, reaction } from 'mobx'
import type { MsgSendType } from '@/core/enums'
import { EventManager } from '@/core/events'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { pickFiles } from '@/platform/filePicker'
import { appState } from '../main/appState'
import { TIM } from '../im/tim'
import { tellFailure } from '../tellFailure'
import type { ChatRoom } from './chatRoom'
import { Drafts } from './drafts'
import { hasIntimacy } from './intimacyGate'
import { sendMedia } from './sendMedia'
import { sendLimits } from './sendLimits'

/** Intimacy in °C below which the chat offers prepared sentences, to help the user begin. */
const ACQUAINTED = 5
const DRAFT_DELAY = 1000

type Send = (peer: number) => Promise<ImMessage | null>

/** The input bar of one open chat: the text that the user is writing, and the functions that send messages. */
export class ChatInput {
  /** Grows each time that a notice has put a text into the field: the page then shows the field. */
  filled = 0
  /** Ids of the topics and challenges that the user is answering at the moment. */
  #answering = new Set<number>()
  #ends: (() => void)[] = []
  readonly #room: ChatRoom

  constructor(room: ChatRoom) {
    this.#room = room
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get text(): string {
    return Drafts.text(this.#room.userId)
  }

  set text(text: string) {
    Drafts.write(this.#room.userId, text)
  }

  /** The text without the word that the user is composing with an input method. */
  get settledText(): string {
    return Drafts.settled(this.#room.userId)
  }

  /** Stores what the user types. While the user is composing a word, nothing else changes the field. */
  write(text: string, isComposing: boolean): void {
    Drafts.write(this.#room.userId, text, isComposing)
  }

  get showsQuickTexts(): boolean {
    return !this.#room.isServicePair && this.#room.intimacy < ACQUAINTED
  }

  /** Puts the saved draft into the field, and saves the text when it changes. */
  async start(): Promise<void> {
    const { userId } = this.#room
    const save = () => Drafts.save(userId)
    this.#ends = [
      EventManager.on('FIX_ILLEGAL_MSG', ({ room, name }) => {
        if (room !== this.#room.room) return
        this.text = name
        this.filled++
      }),
      reaction(() => this.text, save, { delay: DRAFT_DELAY }),
      reaction(() => appState.isVisible, save),
    ]
    await Drafts.open(userId)
  }

  dispose(): void {
    for (const end of this.#ends) end()
    Drafts.close(this.#room.userId)
  }

  /** Sends the text. It comes back into the field when it is refused. */
  sendChat(): void {
    const { text } = this
    const { userId } = this.#room
    if (!sendLimits.checkMsgTimeLimit('Text')) return
    if (text.trim() === '') return Toast.show('不能发送空内容噢')
    this.text = ''
    Drafts.save(userId)
    this.#sendText((peer) => TIM.sendTextMsg(peer, text, 'CHATDIALOG'))
  }

  canSendText(): boolean {
    return sendLimits.checkMsgTimeLimit('Text')
  }

  sendQuickText(item: QuickTextItem): void {
    this.#sendText((peer) => TIM.sendQuickTextMsg(peer, item))
  }

  sendCommonWord(item: CommonWordItem): void {
    this.#sendText((peer) => TIM.sendCommonWordTextMsg(peer, item))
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

  /** Accepts the peer's challenge (truth or dare). The server then throws the dice for the user. */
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
    // Not awaited, so that the user can choose the next picture meanwhile.
    void sendMedia({ peer: this.#room.userId, file, duration: null })
  }

  /** Whether the user may send voice messages to this peer. If not, the user is told why. */
  canSpeak(): Promise<boolean> {
    return this.#isOpen('语音消息功能', SystemConfig.getVoiceMediaMessageLimit)
  }

  sendVoice(file: Blob, duration: number): Promise<void> {
    return sendMedia({ peer: this.#room.userId, file, duration })
  }

  #send(kind: MsgSendType, send: Send): Promise<boolean> {
    return sendLimits.run(kind, async () => (await send(this.#room.userId)) !== null)
  }

  /** Sends a text without waiting for the answer, so that the user can send the next text. */
  #sendText(send: Send): void {
    void sendLimits.run('Text', async () => {
      void send(this.#room.userId)
      return true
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
}
