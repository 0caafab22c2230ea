import type { ChatInput } from '@/services/chat/chatInput'
import type { ChatRoom } from '@/services/chat/chatRoom'
import type { ChatMessage } from '@/services/im/convert'

/** The props that every bubble gets. */
export interface BubbleProps {
  msg: ChatMessage
  room: ChatRoom
  input: ChatInput
}
