import { Navigator } from '@/navigation/navigator'
import type { ChatRoom } from '@/services/chat/chatRoom'
import { type ChatMessage, REVOKED } from '@/services/im/convert'

const PICTURES = [5, 21]

export const linkOf = ({ attr }: ChatMessage): string => (attr.link as string | undefined) ?? ''

/** Shows a picture large, and beside it the others of the chat. */
export function viewPicture(msg: ChatMessage, room: ChatRoom): void {
  const pictures = room.rows.filter(
    ({ message_type, status }) => PICTURES.includes(message_type) && status !== REVOKED,
  )
  const index = pictures.findIndex(({ msg_id }) => msg_id === msg.msg_id)
  void Navigator.push('IMAGE_VIEWER', { index, urls: pictures.map(linkOf) })
}

interface Video {
  url?: string
  cover?: string
  /** Width by height, as text. */
  size?: string
}

/** Plays a video. Where there is none, its cover is a picture of its own. */
export function view({ url, cover, size }: Video): void {
  if (url) void Navigator.push('VIDEO_VIEWER_COMMON', { url, aspectRatio: Number(size) || 1 })
  else if (cover) void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [cover] })
}
