import { expect, test } from 'vitest'
import type { ChatMessage } from '../im/convert'
import { hasTimeLabel, RowChoice } from './messageRows'

let count = 0

function message(message_type: number, changes: Partial<ChatMessage> = {}): ChatMessage {
  const msg_id = `m${++count}`
  return { msg_id, message_type, isSelf: false, status: 2, attr: {}, ...changes } as ChatMessage
}

const at = (second: number) => `2026-05-01 ${new Date(2026, 4, 1, 12, 0, second).toTimeString().slice(0, 8)}`

test('a chat shows one greeting of each kind, and nothing that is empty', () => {
  const notice = (content: string) => message(2, { attr: { to: [{ content }], from: [] } })
  const [older, newer, other] = [message(7), message(7), message(8)]
  const hidden = [message(12), message(24, { isSelf: true }), message(31, { isSelf: true }), notice('')]
  const shown = [
    message(1),
    message(4),
    message(19),
    message(31),
    notice('提示'),
    message(24, { isSelf: true, status: 6 }),
  ]
  const choice = new RowChoice()
  expect(choice.rows([older, ...hidden, newer, other, ...shown], false)).toEqual([newer, other, ...shown])
  // The chosen greeting stays when a newer one comes.
  const [later, cupid] = [message(7), notice('丘比特送来问候')]
  expect(choice.rows([older, newer, later, cupid, notice('丘比特')], false)).toHaveLength(2)
  expect(choice.rows([newer, later, notice('提示'), message(4), message(19)], true)).toEqual([newer])
  choice.rows([], false)
  expect(choice.rows([later], false), 'after the chat was cleared').toEqual([later])
})

test.each([
  [1, 300, false],
  [1, 301, true],
  [1, -301, false],
  [23, 301, false],
])('a message of kind %i, %i s after the one before, has its time above: %s', (kind, seconds, expected) => {
  const older = message(1, { create_time: at(0) })
  const newer = message(kind, { create_time: at(seconds) })
  expect(hasTimeLabel(newer, older)).toBe(expected)
  expect(hasTimeLabel(older, undefined)).toBe(true)
})
