import { LOCAL, MessageKind, SENT } from '@contract/codes'
import type { SystemConfigRsp } from '@contract/records/config'
import { expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import type { ChatMessage } from '../im/convert'
import { menuActions, RevokeLimit } from './messageMenu'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

const { PICTURE, TEXT } = MessageKind
const NOW = new Date('2026-05-01 12:00:00').getTime()

const message = (message_type: number, changes: Partial<ChatMessage>) =>
  ({ message_type, isSelf: false, status: SENT, ...changes }) as ChatMessage

const at = (secondsAgo: number) =>
  `2026-05-01 ${new Date(NOW - secondsAgo * 1000).toTimeString().slice(0, 8)}`

test.each([
  [
    'a text that the user sent 119 s ago can be copied and revoked',
    TEXT,
    { isSelf: true, create_time: at(119) },
    ['COPY', 'REVOKE'],
  ],
  [
    'a text that the user sent 120 s ago can only be copied',
    TEXT,
    { isSelf: true, create_time: at(120) },
    ['COPY'],
  ],
  ['a picture of the user can only be revoked', PICTURE, { isSelf: true, create_time: at(30) }, ['REVOKE']],
  ['a text of the user without a time can only be copied', TEXT, { isSelf: true, create_time: '' }, ['COPY']],
  [
    'a text that only its sender sees can only be copied',
    TEXT,
    { isSelf: true, create_time: at(1), status: LOCAL },
    ['COPY'],
  ],
  ['a text of the peer can only be copied', TEXT, { create_time: at(1) }, ['COPY']],
])('%s', (_, kind, changes, actions) => {
  SystemConfig.server = { can_rollback_msg: 1 } as SystemConfigRsp
  expect(menuActions(message(kind, changes), NOW)).toEqual(actions)
  SystemConfig.server = null
  expect(menuActions(message(kind, changes), NOW)).not.toContain('REVOKE')
})

test('the user can revoke three messages a minute in each chat', () => {
  const limit = new RevokeLimit()
  const take = (peer: number, second: number) =>
    limit.take(peer, { interval: 60, most: 3 }, NOW + second * 1000)
  expect([take(1, 0), take(1, 1), take(1, 2), take(1, 60)]).toEqual([true, true, true, false])
  expect([take(2, 60), take(1, 61)]).toEqual([true, true])
})
