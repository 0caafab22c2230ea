import { IMChatData, IMMsgData, IMSystemNotifyData } from '@contract/records/im'
import { DynamicCommentListItem } from '@contract/records/feed'
import type { ImMessage } from '@contract/relay'
import { roomFlg } from '@contract/room'
import { Global } from '@/core/global'
import { formatDateTime } from '@/core/time'

/** The relay's id of a message, and the message's place in the conversation. */
export interface Placed {
  msg_id: string
  /** Higher for newer messages. The messages of a chat are sorted by this number. */
  seq: number
}

export type ChatMessage = IMChatData & Placed
export type SystemNotice = IMSystemNotifyData & Placed
export type FeedNotice = DynamicCommentListItem & Placed

/** Reads the `IMMsgData` of a message: its type, the text of its notification, and its data. */
export const readEnvelope = ({ data }: ImMessage): IMMsgData => IMMsgData.read(JSON.parse(data))

const place = ({ msg_id, seq }: ImMessage): Placed => ({ msg_id, seq })

/** The key of the signed-in user's chat with another user. */
export const getRoomFlagByUserID = (userId: number): string => roomFlg(userId, Global.profile.id ?? 0)

export function originMsgDataToChatData(message: ImMessage): ChatMessage {
  const data = readEnvelope(message).data as Partial<IMChatData>
  const isSelf = message.sender === String(Global.profile.id)
  return {
    ...IMChatData.read({
      ...data,
      create_time: data.create_time ?? formatDateTime(new Date(message.timestamp * 1000)),
      content: data.content ?? '',
      room_flg: data.room_flg ?? getRoomFlagByUserID(Number(isSelf ? message.receiver : message.sender)),
      score: data.score ?? 0,
      chat_card_flg: data.chat_card_flg ?? 0,
      accost_card_flg: data.accost_card_flg ?? 0,
    }),
    ...place(message),
    isSelf,
    isPeerRead: message.is_peer_read,
    status: message.status,
  }
}

export const originMsgDataToNotifyData = (message: ImMessage): SystemNotice => ({
  ...IMSystemNotifyData.read(readEnvelope(message).data),
  ...place(message),
})

export const originMsgDataToDynamicNotifyData = (message: ImMessage): FeedNotice => ({
  ...DynamicCommentListItem.read(readEnvelope(message).data),
  ...place(message),
})

/** Reads a message. Null if it is unreadable, so that the other messages can still be shown. */
export function readOrDrop<T>(read: (message: ImMessage) => T, message: ImMessage): T | null {
  try {
    return read(message)
  } catch (error) {
    // A syntax error may quote the message, which must not be logged.
    const reason = error instanceof SyntaxError ? '' : error
    console.warn(`【Kivora】<IM>:unreadable message ${message.msg_id}`, reason)
    return null
  }
}
