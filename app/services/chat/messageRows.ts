import { parseTime } from '@/core/time'
import { type ChatMessage, REVOKED } from '../im/convert'
import { noticeLines } from './noticeLines'

const NOTICE = 2
const PROFILE_VIDEO = 23
const LATEST_POST = 24
const ONLINE_NOTICE = 31
const BLIND_BOX = 22
const VIDEO_CALL = 4
const VOICE_CALL = 19

/** The kinds that a chat shows on both sides. */
const shown = new Set([1, NOTICE, 3, 4, 5, 6, 7, 8, 11, 14, 16, 17, 19, 20, 21, 22, 25, 26, 27, 28, 30])
/** Those of them that the server hides together with its paid entries. */
const paid = new Set([NOTICE, VIDEO_CALL, VOICE_CALL, BLIND_BOX])
/** Those that only their receiver sees. */
const received = new Set([PROFILE_VIDEO, LATEST_POST, ONLINE_NOTICE])
/** Greetings, of which a chat shows one of each kind. */
const once = new Set([6, 7, 8, 20, 21, PROFILE_VIDEO, LATEST_POST, 25, 30])

const TIME_APART = 300_000

function isShown(message: ChatMessage, isAuditMode: boolean): boolean {
  const { message_type: kind, status, isSelf } = message
  if (status === REVOKED) return true
  if (isAuditMode && paid.has(kind)) return false
  if (kind === NOTICE) return noticeLines(message).length > 0
  return shown.has(kind) || (received.has(kind) && !isSelf)
}

/** The matchmaker's notices count as greetings too. */
const isOnce = (message: ChatMessage) =>
  once.has(message.message_type) ||
  (message.message_type === NOTICE && noticeLines(message)[0]!.content.includes('丘比特'))

/** Chooses what one open chat shows. */
export class RowChoice {
  /** The one message of each greeting kind. It stays until the chat is left or cleared. */
  readonly #chosen = new Map<number, string>()

  /** The messages that show something, in their order. */
  rows(messages: ChatMessage[], isAuditMode: boolean): ChatMessage[] {
    if (messages.length === 0) this.#chosen.clear()
    // From the newest on, since that one is chosen when there are several.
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

/** Whether the time stands above a row: over the first one, and after five quiet minutes. */
export function hasTimeLabel(message: ChatMessage, older: ChatMessage | undefined): boolean {
  const { message_type: kind, status } = message
  if ((kind === PROFILE_VIDEO || kind === LATEST_POST) && status !== REVOKED) return false
  if (!older) return true
  const [time, before] = [message, older].map(({ create_time }) => parseTime(create_time)?.getTime())
  return time !== undefined && before !== undefined && time - before > TIME_APART
}
