import { EventManager } from '@/core/events'
import { Navigator } from '@/navigation/navigator'
import type { ChatMessage } from '../im/convert'
import { ServerJumpManager } from '../main/serverJumpManager'

/** One line of a notice within a chat. Square brackets mark what is highlighted. */
interface NoticeLine {
  content: string
  /** What a tap on the line does: 1 opens a page, 2 a web page, 3 puts a text into the input. */
  click_type?: unknown
  click_name?: string
}

const PAGE = '1'
const WEB = '2'
const INPUT = '3'

/** The lines of a notice for the signed-in user. The other side sees different lines. */
export function noticeLines({ attr, isSelf }: ChatMessage): NoticeLine[] {
  const lines: unknown = isSelf ? attr.from : attr.to
  const isLine = (line: NoticeLine | null) => typeof line?.content === 'string' && line.content !== ''
  return Array.isArray(lines) ? lines.filter(isLine) : []
}

export function followNotice(message: ChatMessage, { click_type, click_name = '' }: NoticeLine): void {
  const type = String(click_type)
  if (type === INPUT) EventManager.emit('FIX_ILLEGAL_MSG', { room: message.room_flg, name: click_name })
  else if (type === PAGE && click_name === 'GIFT_WALL') void Navigator.push('GIFT_WALL', message.recv_user_id)
  else if (type === PAGE || type === WEB) ServerJumpManager.openLink(type, click_name)
}
