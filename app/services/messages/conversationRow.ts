import { MessageKind, REVOKED } from '@contract/codes'
import type { ImConversation } from '@contract/relay'
import { layers } from '@/navigation/layers'
import {
  type ChatMessage,
  originMsgDataToChatData,
  originMsgDataToNotifyData,
  readOrDrop,
  type SystemNotice,
} from '../im/convert'
import { Conversations } from '../im/conversations'
import { isOnHomeTab } from '../main/mainTabs'

export type RowTag = '' | '[草稿]' | '[送达]' | '[已读]'

interface RowPreview {
  tag: RowTag
  text: string
  /** Whether there is a last message to show. If not, the line is faint. */
  isShown: boolean
}

const CALLS: number[] = [MessageKind.VIDEO_CALL, MessageKind.VOICE_CALL]
/** The kinds of messages that rows show in audit mode (see `SystemConfig.isAuditMode`). */
const shownInAuditMode: number[] = [
  MessageKind.TEXT,
  MessageKind.VOICE,
  MessageKind.PICTURE,
  MessageKind.GREETING,
  MessageKind.SYSTEM_GREETING,
  MessageKind.GIFT,
  MessageKind.TOPIC,
  MessageKind.TOPIC_REPLY,
  MessageKind.SYSTEM_GREETING_3,
]

/** The last message of a conversation; null if there is none, or if it cannot be read. */
export const lastMsgChatData = ({ last_message }: ImConversation): ChatMessage | null =>
  last_message && readOrDrop(originMsgDataToChatData, last_message)

/** The last notice of a notice account; null if there is none, or if it was revoked or cannot be read. */
export const lastNotice = ({ last_message }: ImConversation): SystemNotice | null =>
  last_message && last_message.status !== REVOKED ? readOrDrop(originMsgDataToNotifyData, last_message) : null

function tagOf(message: ChatMessage | null): RowTag {
  if (!message?.isSelf || message.status === REVOKED || CALLS.includes(message.message_type)) return ''
  return message.isPeerRead ? '[已读]' : '[送达]'
}

/** The text in the row of a conversation: the unsent draft, or else the last message. */
export function rowPreview(
  { draft_text }: Pick<ImConversation, 'draft_text'>,
  message: ChatMessage | null,
  isAuditMode: boolean,
): RowPreview {
  const isPermitted = !isAuditMode || shownInAuditMode.includes(message?.message_type ?? 0)
  const isShown = Boolean(message?.content) && isPermitted
  if (draft_text) return { tag: '[草稿]', text: draft_text, isShown }
  const tag = tagOf(message)
  if (!message || !isShown) return { tag, text: '暂无消息', isShown }
  const revoked = `${message.isSelf ? '你' : '对方'}撤回了一条消息`
  return { tag, text: message.status === REVOKED ? revoked : message.content, isShown }
}

/** Whether to show the carousel of unread chats: only on the first tab, and while no popup is open. */
export const showsUnreadEntrance = (): boolean =>
  isOnHomeTab() && !layers.isPopupShowing && Conversations.unreadConversations.length > 0
