import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import { makeAutoObservable, observableRef } from 'mobx'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { Toast } from '@/navigation/toast'
import { Drafts } from '../chat/drafts'
import { sendLimits } from '../chat/sendLimits'
import { TopBanners } from '../messages/topBanners'
import { ChatStore } from '../im/chatStore'
import { Conversations } from '../im/conversations'
import { TIM } from '../im/tim'

const { TEXT, GIFT, BLIND_BOX, GREETING_GIFT } = MessageKind
const SHOWN: number[] = [TEXT, GIFT, BLIND_BOX, GREETING_GIFT]

/** The chat within a connected call: the texts and gifts that the two send each other. */
export class CallChat {
  /** Texts and gifts, the newest first. */
  list: IMChatData[] = []
  /** What the user is writing. */
  text = ''
  #isOver = false
  /**
   * There may be unread messages that the call does not show. Since a chat can only be marked as read as a whole, it
   * then stays unread.
   */
  #hasHidden = true
  #stopListening = () => {}

  constructor(private readonly peerId: number) {
    makeAutoObservable<this, 'peerId'>(this, { list: observableRef, peerId: false }, { autoBind: true })
  }

  start(): void {
    this.#stopListening = EventManager.on('TIM_CHAT', this.#take)
    // Only the latest conversations are loaded. An older one may have unread messages, too.
    void Conversations.fetch([this.peerId])
  }

  /** Keeps banners away while the chat is open. Returns a function that ends this. */
  show(): () => void {
    TopBanners.messagesSeen()
    return ChatStore.open(this.peerId)
  }

  /** The id of the peer's newest message, or null if it must not be marked as read. */
  latestShown(): string | null {
    const latest = this.list.find(({ isSelf }) => !isSelf)
    return latest && !this.#hasHidden ? latest.msg_id : null
  }

  /** Sends the text. It comes back into the field when it is refused. */
  async send(): Promise<void> {
    const { text } = this
    if (!sendLimits.checkMsgTimeLimit('Text')) return
    if (text === '') return Toast.show('不能发送空内容噢')
    this.text = ''
    // `sendTextMsg` is not awaited, so that the user can send the next text before the answer comes.
    await sendLimits.run('Text', async () => {
      void TIM.sendTextMsg(this.peerId, text, 'INCALL', this.#takeBack)
      return true
    })
  }

  /** Ends the chat. A text that the user has not finished becomes the draft of the chat with the peer. */
  dispose(): void {
    this.#isOver = true
    this.#stopListening()
    // After a logout, the draft would belong to the next account.
    if (this.text.trim() !== '' && Global.isLogined) void Drafts.add(this.peerId, this.text)
  }

  /**
   * Puts a refused text back into the field, or into the chat's draft if the call is over or the field is not empty.
   */
  readonly #takeBack = (text: string): Promise<void> | void => {
    if (this.#isOver || this.text !== '') return Drafts.add(this.peerId, text)
    this.text = text
  }

  readonly #take = (message: IMChatData): void => {
    const { isSelf, recv_user_id, send_user_id, message_type: kind, msg_id } = message
    if ((isSelf ? recv_user_id : send_user_id) !== this.peerId) return
    const isShown = SHOWN.includes(kind)
    if (!isSelf) {
      const wasAllRead = !Conversations.get(this.peerId)?.unread_count
      this.#hasHidden = !isShown || (this.#hasHidden && !wasAllRead)
    }
    if (!isShown) return
    const isKnown = this.list.some((line) => line.msg_id === msg_id)
    this.list = isKnown
      ? this.list.map((line) => (line.msg_id === msg_id ? message : line))
      : [message, ...this.list]
  }
}
