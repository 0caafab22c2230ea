import { type ComponentType, memo } from 'react'
import { REVOKED } from '@/services/im/convert'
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

const bubbles: Record<number, ComponentType<BubbleProps>> = {
  1: TextMessage,
  2: NotifyMessage,
  3: VoiceMessage,
  4: VideoCallMessage,
  5: ImageMessage,
  6: ActiveAccostMessage,
  7: SystemAccostMessage,
  8: SystemAccostMessage,
  11: GiftMessage,
  14: EmojiMessage,
  16: SubjectMessage,
  17: SubjectReplyMessage,
  19: VoiceCallMessage,
  20: VoiceMessage,
  21: ImageMessage,
  22: BlindBoxMessage,
  23: HomeVideoMessage,
  24: RecentDynamicMessage,
  25: SystemAccostMessage,
  26: TrueOrDareMessage,
  27: TrueOrDareReplyMessage,
  28: TrueOrDareMessage,
  30: DailyWiringMessage,
  31: OnlineNoticeMessage,
}

/** What one message shows in the chat. Drawn anew only when its record is replaced. */
export const ChatBubble = memo(function ChatBubble(props: BubbleProps) {
  const { message_type, status } = props.msg
  const Bubble = status === REVOKED ? RevokeMessage : bubbles[message_type]
  return Bubble ? <Bubble {...props} /> : null
})
