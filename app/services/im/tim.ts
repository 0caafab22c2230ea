import type { Draft } from '@contract/codec'
import { MessageKind } from '@contract/codes'
import type { CommonWordItem, QuickTextItem } from '@contract/records/chat'
import { IMChatAttr, IMMsgData, IMSendMsg, type IMChatData } from '@contract/records/im'
import { type ImMessage, relayCodes } from '@contract/relay'
import { ChannelManager } from '@/core/channel'
import type { SendMsgWayEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { Toast } from '@/navigation/toast'
import { packageInfo } from '@/platform/packageInfo'
import { deliver } from './deliver'
import { imClient, isDone } from './imClient'
import { Outbox } from './outbox'
import { receiveChat } from './receiveChat'

interface SendOptions {
  /** The text that is suggested for the receiver's notification. */
  pushDesc?: string
  way?: SendMsgWayEnum
  isCopy?: boolean
  /** Names this message, so that the relay recognises a repeat. */
  clientId?: string
}

const DEFAULT_LINE = '发来一条消息'
/**
 * Topics that the app chooses from if the user is blacklisted (`isBlackStatus`), since nobody else sees the message.
 * Otherwise the server chooses the topic.
 */
const localSubjects = [
  '如果有一天我和你吵架，你会怎么办',
  '有什么人是你很喜欢但是没在一起的吗?',
  '你上一次唱歌是什么时候？',
  '如果睡一觉醒来能够拥有某种能力的话，你想要拥有什么能力？',
  '你的小癖好是什么？',
  '你认为最浪漫的事情是什么？',
  '你希望将来有几个孩子?',
  '如果我惹你生气了，你会和我冷战吗？',
  '你的择偶标准是什么？',
  '心情不好的时候会做什么事？',
]

const getALocalSubject = () => localSubjects[Math.floor(Math.random() * localSubjects.length)]!

const envelope = (data: unknown, msg: string) =>
  JSON.stringify(IMMsgData.write({ type: 'send_message', msg, data }))

/** Sends one message. Null if that fails. */
const sendCustomMsg = (
  message: Draft<IMSendMsg>,
  { pushDesc = DEFAULT_LINE, clientId, ...rest }: SendOptions = {},
) =>
  deliver(
    {
      peer: message.recv_user_id,
      kind: message.message_type,
      data: envelope(IMSendMsg.write(message as IMSendMsg), pushDesc),
      ...rest,
    },
    clientId,
  )

interface Written {
  kind: number
  content?: string
  attr?: Partial<IMChatAttr>
}

const compose = (peer: number, { kind, content, attr }: Written): Draft<IMSendMsg> => ({
  message_type: kind,
  send_user_id: Global.profile.id ?? 0,
  recv_user_id: peer,
  content,
  attr: IMChatAttr.write({
    ...attr,
    version: packageInfo.version,
    platform: ChannelManager.market,
    device_type: 1,
  } as IMChatAttr) as Record<string, unknown>,
})

const write = (peer: number, written: Written, options?: SendOptions) =>
  sendCustomMsg(compose(peer, written), options)

interface TextOptions {
  way: SendMsgWayEnum
  attr?: Partial<IMChatAttr>
  /**
   * Gets a typed text back if it is refused. By default, the text returns to the field of the chat, or to its draft.
   */
  takeBack?: (text: string) => void
}

/** Sends a text through the outbox, so that a reload does not lose it. */
function writeText(peer: number, text: string, { way, attr, takeBack }: TextOptions) {
  const message = compose(peer, { kind: MessageKind.TEXT, content: text, attr })
  const data = envelope(IMSendMsg.write(message as IMSendMsg), DEFAULT_LINE)
  return Outbox.send({ peer, text, data, way, isTyped: !attr }, takeBack)
}

/** Sends a message that the server has composed for the user. */
function passOn(record: IMChatData, options?: SendOptions): Promise<ImMessage | null> {
  const { message_type, send_user_id, recv_user_id, content, attr, score, coin, get_expire_time } = record
  return sendCustomMsg(
    { message_type, send_user_id, recv_user_id, content, attr, score, coin, get_expire_time },
    options,
  )
}

/**
 * Everything that the user can send. The functions that send a message resolve with the message as the relay has stored
 * it, or with null if that fails.
 */
export const TIM = {
  sendTextMsg: (peer: number, text: string, way: SendMsgWayEnum, takeBack?: (text: string) => void) =>
    writeText(peer, text, { way, takeBack }),

  sendQuickTextMsg: (peer: number, { id, content }: QuickTextItem) =>
    writeText(peer, content, { way: 'CHATDIALOG', attr: { type: 2, select: id } }),

  sendCommonWordTextMsg: (peer: number, { id, content, category }: CommonWordItem) =>
    writeText(peer, content, { way: 'CHATDIALOG', attr: { type: 1, select: id, category } }),

  /** Sends the sticker with this id. */
  sendEmojiMsg: (peer: number, id: number) =>
    write(peer, { kind: MessageKind.STICKER, attr: { select: id } }, { pushDesc: '给你发来了一个表情' }),

  sendSubject: (peer: number) =>
    write(
      peer,
      {
        kind: MessageKind.TOPIC,
        content: '[话题]',
        attr: { title: Global.isBlackStatus ? getALocalSubject() : null },
      },
      { pushDesc: '发来一个话题' },
    ),

  /** Answers a topic with one of its options, counted from 1. */
  sendReplySubject(topic: IMChatData, select: number) {
    const { title, option } = topic.attr as { title: string; option: string[] }
    const shown = Global.isBlackStatus ? { title, option: option[select - 1] } : {}
    const attr = { chat_id: topic.id, select, ...shown }
    return write(topic.send_user_id, { kind: MessageKind.TOPIC_REPLY, attr }, { pushDesc: '回复了你的话题' })
  },

  sendTruthOrDareReply: (challenge: IMChatData) =>
    write(
      challenge.send_user_id,
      { kind: MessageKind.CHALLENGE_REPLY, attr: { chat_id: challenge.id } },
      { pushDesc: '接受了你发起的真心话大冒险挑战' },
    ),

  sendDailyWiring: (peer: number) =>
    write(peer, { kind: MessageKind.GREETING_GIFT }, { pushDesc: '送你一个搭讪礼物' }),

  sendOnlineNoticeMsg: (peer: number, text: string) =>
    write(peer, { kind: MessageKind.ONLINE_NOTICE, content: text }, { way: 'ONLINE_NOTICE' }),

  sendAccostMsg: (record: IMChatData) => passOn(record, { pushDesc: '搭讪了你' }),
  /** Sends the relay a copy of a gift message. The server has already delivered it, and ignores the copy. */
  sendGift: (record: IMChatData, way: SendMsgWayEnum) =>
    passOn(record, { pushDesc: '给你送了礼物', way, isCopy: true }),
  /** After a reload, the app may send the same picture or voice message again: the relay recognises the `clientId`. */
  sendMediaMessage: (record: IMChatData) => passOn(record, { clientId: `media_${record.id}` }),

  /** Adds a picture or voice message only to the user's own history, since the system has blacklisted the user. */
  async insertLocalMsg(record: IMChatData): Promise<void> {
    const result = await imClient.insertLocal(String(record.recv_user_id), envelope(record, ''))
    if (isDone(result, '插入本地消息') && result.data) receiveChat(result.data)
  },

  /** Revokes a message of the user. A toast says whether that worked. */
  async revokeMsg(msgId: string): Promise<boolean> {
    const result = await imClient.call('revoke', { msg_id: msgId })
    const isLate = result.code === relayCodes.revokeTooLate
    if (isDone(result, '撤回消息')) Toast.show('撤回成功', 'center')
    else Toast.show(`撤回失败:${isLate ? '不能撤回发送超过两分钟的消息' : result.desc}`, 'center')
    return result.code === 0
  },
}
