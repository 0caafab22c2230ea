import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import { makeAutoObservable, observableRef } from 'mobx'
import { EventManager } from '@/core/events'
import { Toast } from '@/navigation/toast'
import { sendLimits } from '../chat/sendLimits'
import { TIM } from '../im/tim'

const { TEXT, GIFT, BLIND_BOX, GREETING_GIFT } = MessageKind
const SHOWN: number[] = [TEXT, GIFT, BLIND_BOX, GREETING_GIFT]

/** What the two write and give each other while they are connected. */
export class CallChat {
  /** Texts and gifts, the newest first. */
  list: IMChatData[] = []
  /** What the user is writing. */
  text = ''
  #stopListening = () => {}

  constructor(private readonly peerId: number) {
    makeAutoObservable<this, 'peerId'>(this, { list: observableRef, peerId: false }, { autoBind: true })
  }

  start(): void {
    this.#stopListening = EventManager.on('TIM_CHAT', this.#take)
  }

  /** Sends the text. It comes back into the field when it is refused. */
  async send(): Promise<void> {
    const { text } = this
    if (!sendLimits.checkMsgTimeLimit('Text')) return
    if (text === '') return Toast.show('不能发送空内容噢')
    this.text = ''
    const isSent = await sendLimits.run(
      'Text',
      async () => (await TIM.sendTextMsg(this.peerId, text, 'INCALL')) !== null,
    )
    if (!isSent && this.text === '') this.text = text
  }

  dispose(): void {
    this.#stopListening()
  }

  readonly #take = (message: IMChatData): void => {
    const { isSelf, recv_user_id, send_user_id, message_type: kind, msg_id } = message
    if ((isSelf ? recv_user_id : send_user_id) !== this.peerId) return
    if (!SHOWN.includes(kind)) return
    const isKnown = this.list.some((line) => line.msg_id === msg_id)
    this.list = isKnown
      ? this.list.map((line) => (line.msg_id === msg_id ? message : line))
      : [message, ...this.list]
  }
}
