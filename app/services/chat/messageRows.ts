import { MessageKind, REVOKED } from '@contract/codes'
import { parseTime } from '@/core/time'
import type { ChatMessage } from '../im/convert'
import { noticeLines } from './noticeLines'

const { NOTICE, VIDEO_CALL, VOICE_CALL, BLIND_BOX, PROFILE_VIDEO, LATEST_POST, ONLINE_NOTICE } = MessageKind

const known = new Set<number>(Object.values(MessageKind))
/** Kinds of message that are hidden in audit mode. */
const paid = new Set<number>([NOTICE, VIDEO_CALL, VOICE_CALL, BLIND_BOX])
/** Kinds that only the receiver sees. */
const received = new Set<number>([PROFILE_VIDEO, LATEST_POST, ONLINE_NOTICE])
/** Greetings, of which a chat shows one of each kind from each side. */
const once = new Set<number>([
  MessageKind.GREETING,
  MessageKind.SYSTEM_GREETING,
  MessageKind.SYSTEM_GREETING_2,
  MessageKind.SYSTEM_GREETING_3,
  MessageKind.VOICE_GREETING,
  MessageKind.PICTURE_GREETING,
  MessageKind.GREETING_GIFT,
  PROFILE_VIDEO,
  LATEST_POST,
])

const TIME_APART = 300_000

function isShown(message: ChatMessage, isAuditMode: boolean): boolean {
  const { message_type: kind, status, isSelf } = message
  if (status === REVOKED) return true
  if (isAuditMode && paid.has(kind)) return false
  if (kind === NOTICE) return noticeLines(message).length > 0
  return known.has(kind) && !(isSelf && received.has(kind))
}

/**
 * A chat shows only one message with the same key: one greeting of each kind from each side, and one notice of the
 * matchmaker (丘比特). Null if the message is always shown.
 */
function onceKey(message: ChatMessage): string | null {
  const { message_type: kind, isSelf } = message
  if (once.has(kind)) return `${kind}_${isSelf}`
  return kind === NOTICE && noticeLines(message)[0]!.content.includes('丘比特') ? 'matchmaker' : null
}

/** Chooses the messages that one open chat shows. */
export class RowChoice {
  /** By `onceKey`, the id of the message that is shown. It stays the same until the chat is left or cleared. */
  readonly #chosen = new Map<string, string>()

  /** The messages to show, in their order. */
  rows(messages: ChatMessage[], isAuditMode: boolean): ChatMessage[] {
    if (messages.length === 0) this.#chosen.clear()
    // Newest first: of several greetings of a kind, the newest is chosen. That choice then stays (`#chosen`).
    const rows = messages.toReversed().filter((message) => {
      if (!isShown(message, isAuditMode)) return false
      const key = message.status === REVOKED ? null : onceKey(message)
      if (key === null) return true
      if (!this.#chosen.has(key)) this.#chosen.set(key, message.msg_id)
      return this.#chosen.get(key) === message.msg_id
    })
    return rows.reverse()
  }
}

/** Whether the time is shown above a message: not for some kinds, nor within five minutes after the message `older`. */
export function hasTimeLabel(message: ChatMessage, older: ChatMessage | undefined): boolean {
  const { message_type: kind, status } = message
  if ((kind === PROFILE_VIDEO || kind === LATEST_POST) && status !== REVOKED) return false
  if (!older) return true
  const [time, before] = [message, older].map(({ create_time }) => parseTime(create_time)?.getTime())
  return time !== undefined && before !== undefined && time - before > TIME_APART
}
