import { cutVisible, visibleLength } from '@contract/text'

const FOLDED = 50

/** The text of a post for a list. It is cut off if topic and text together have more than 50 characters. */
export function folded(topic: string, content: string): { text: string; isCut: boolean } {
  const room = FOLDED - visibleLength(topic)
  if (visibleLength(content) <= room) return { text: content, isCut: false }
  return { text: `${cutVisible(content, Math.max(0, room))}...`, isCut: true }
}
