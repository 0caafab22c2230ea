import { MessageKind, REVOKED, SENT } from '@contract/codes'
import { expect, test } from 'vitest'
import type { ChatMessage } from '../im/convert'
import { hasTimeLabel, RowChoice } from './messageRows'

const {
  LATEST_POST,
  NOTICE,
  ONLINE_NOTICE,
  PROFILE_VIDEO,
  SYSTEM_GREETING,
  SYSTEM_GREETING_2,
  TEXT,
  VIDEO_CALL,
  VOICE_CALL,
} = MessageKind
/** A type of message that the app does not know. */
const UNKNOWN = 12

let count = 0

function message(message_type: number, changes: Partial<ChatMessage> = {}): ChatMessage {
  const msg_id = `m${++count}`
  return { msg_id, message_type, isSelf: false, status: SENT, attr: {}, ...changes } as ChatMessage
}

const at = (second: number) => `2026-05-01 ${new Date(2026, 4, 1, 12, 0, second).toTimeString().slice(0, 8)}`

test('a chat shows one greeting of each kind, and no empty or unknown messages', () => {
  const notice = (content: string) => message(NOTICE, { attr: { to: [{ content }], from: [] } })
  const [older, newer, other] = [
    message(SYSTEM_GREETING),
    message(SYSTEM_GREETING),
    message(SYSTEM_GREETING_2),
  ]
  const hidden = [
    message(UNKNOWN),
    message(LATEST_POST, { isSelf: true }),
    message(ONLINE_NOTICE, { isSelf: true }),
    notice(''),
  ]
  const shown = [
    message(TEXT),
    message(VIDEO_CALL),
    message(VOICE_CALL),
    message(ONLINE_NOTICE),
    notice('提示'),
    message(LATEST_POST, { isSelf: true, status: REVOKED }),
  ]
  const choice = new RowChoice()
  expect(choice.rows([older, ...hidden, newer, other, ...shown], false)).toEqual([newer, other, ...shown])
  // Two are shown: the greeting that was chosen before, and the newest notice of the matchmaker (丘比特).
  const [later, cupid] = [message(SYSTEM_GREETING), notice('丘比特送来问候')]
  expect(choice.rows([older, newer, later, cupid, notice('丘比特')], false)).toHaveLength(2)
  expect(choice.rows([newer, later, notice('提示'), message(VIDEO_CALL), message(VOICE_CALL)], true)).toEqual(
    [newer],
  )
  choice.rows([], false)
  expect(choice.rows([later], false), 'after the chat was cleared').toEqual([later])
})

test('a greeting stays when the other side sends one of the same kind', () => {
  const greetings = [message(SYSTEM_GREETING), message(SYSTEM_GREETING, { isSelf: true })]
  expect(new RowChoice().rows(greetings, false)).toEqual(greetings)
})

test.each([
  [TEXT, 300, false],
  [TEXT, 301, true],
  [TEXT, -301, false],
  [PROFILE_VIDEO, 301, false],
])('a message of type %i, %i s after the last one, shows its time: %j', (kind, seconds, expected) => {
  const older = message(TEXT, { create_time: at(0) })
  const newer = message(kind, { create_time: at(seconds) })
  expect(hasTimeLabel(newer, older)).toBe(expected)
  expect(hasTimeLabel(older, undefined)).toBe(true)
})
