import { MessageKind, REVOKED } from '@contract/codes'
import type { ComponentType } from 'react'
import { ActiveAccostMessage, SystemAccostMessage } from './AccostMessage'
import type { BubbleProps } from './bubble'
import { VideoCallMessage, VoiceCallMessage } from './CallMessage'
import { EmojiMessage } from './EmojiMessage'
import { BlindBoxMessage, DailyWiringMessage, GiftMessage } from './GiftMessage'
import { HomeVideoMessage } from './HomeVideoMessage'
import { ImageMessage } from './ImageMessage'
import { NotifyMessage, OnlineNoticeMessage, RevokeMessage } from './NoticeMessages'
import { RecentDynamicMessage } from './RecentDynamicMessage'
import { SubjectMessage, SubjectReplyMessage } from './SubjectMessage'
import { TextMessage } from './TextMessage'
import { TrueOrDareMessage } from './TrueOrDareMessage'
import { TrueOrDareReplyMessage } from './TrueOrDareReplyMessage'
import { VoiceMessage } from './VoiceMessage'

const bubbles: Record<MessageKind, ComponentType<BubbleProps>> = {
  [MessageKind.TEXT]: TextMessage,
  [MessageKind.NOTICE]: NotifyMessage,
  [MessageKind.VOICE]: VoiceMessage,
  [MessageKind.VIDEO_CALL]: VideoCallMessage,
  [MessageKind.PICTURE]: ImageMessage,
  [MessageKind.GREETING]: ActiveAccostMessage,
  [MessageKind.SYSTEM_GREETING]: SystemAccostMessage,
  [MessageKind.SYSTEM_GREETING_2]: SystemAccostMessage,
  [MessageKind.GIFT]: GiftMessage,
  [MessageKind.STICKER]: EmojiMessage,
  [MessageKind.TOPIC]: SubjectMessage,
  [MessageKind.TOPIC_REPLY]: SubjectReplyMessage,
  [MessageKind.VOICE_CALL]: VoiceCallMessage,
  [MessageKind.VOICE_GREETING]: VoiceMessage,
  [MessageKind.PICTURE_GREETING]: ImageMessage,
  [MessageKind.BLIND_BOX]: BlindBoxMessage,
  [MessageKind.PROFILE_VIDEO]: HomeVideoMessage,
  [MessageKind.LATEST_POST]: RecentDynamicMessage,
  [MessageKind.SYSTEM_GREETING_3]: SystemAccostMessage,
  [MessageKind.DARE]: TrueOrDareMessage,
  [MessageKind.CHALLENGE_REPLY]: TrueOrDareReplyMessage,
  [MessageKind.TRUTH]: TrueOrDareMessage,
  [MessageKind.GREETING_GIFT]: DailyWiringMessage,
  [MessageKind.ONLINE_NOTICE]: OnlineNoticeMessage,
}

/** Draws a message, depending on its kind. Messages of an unknown kind are not drawn. */
export function ChatBubble(props: BubbleProps) {
  const { message_type, status } = props.msg
  const Bubble = status === REVOKED ? RevokeMessage : bubbles[message_type as MessageKind]
  return Bubble ? <Bubble {...props} /> : null
}
