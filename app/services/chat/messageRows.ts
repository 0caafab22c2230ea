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
/** Greetings, of which a chat shows one of each kind. */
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

/** Whether a chat shows only one message of this kind: greetings, and the notices of the matchmaker (丘比特). */
const isOnce = (message: ChatMessage) =>
  once.has(message.message_type) ||
  (message.message_type === NOTICE && noticeLines(message)[0]!.content.includes('丘比特'))

/** Chooses the messages that one open chat shows. */
export class RowChoice {
  /**
   * The id of the message that is shown for each kind of greeting. It stays the same until the chat is left or cleared.
   */
  readonly #chosen = new Map<number, string>()

  /** The messages to show, in their order. */
  rows(messages: ChatMessage[], isAuditMode: boolean): ChatMessage[] {
    if (messages.length === 0) this.#chosen.clear()
    // Newest first: of several greetings of a kind, the newest is chosen. That choice then stays (`#chosen`).
    const rows = messages.toReversed().filter((message) => {
      if (!isShown(message, isAuditMode)) return false
      if (message.status === REVOKED || !isOnce(message)) return true
      const { message_type: kind, msg_id } = message
      if (!this.#chosen.has(kind)) this.#chosen.set(kind, msg_id)
      return this.#chosen.get(kind) === msg_id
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
