import { hexColour } from '@/core/colour'
import type { ChatRoom } from '@/services/chat/chatRoom'
import type { ChatMessage } from '@/services/im/convert'
import { ItemManager } from '@/services/mall/itemManager'
import { speakerOf } from './speaker'

/** How a worn item makes a bubble look. */
interface Skin {
  background: string
  /** Addresses of the pictures in an upper and a lower corner of the bubble; empty for none. */
  upper: string
  lower: string
}

/** The skin that the sender of a message wears. Null if there is none, or if it has no colours. */
export function skinOf(msg: ChatMessage, room: ChatRoom): Skin | null {
  const { ca, cb, cc, pf, pb } = ItemManager.onlyGetBubble(speakerOf(msg, room).bubble)?.attr ?? {}
  const colours = [ca, cb, cc].map((colour) => hexColour(colour ?? '')).filter(Boolean)
  if (colours.length === 0) return null
  const background = colours.length === 1 ? colours[0]! : `linear-gradient(${colours.join(', ')})`
  return { background, upper: pf ?? '', lower: pb ?? '' }
}
