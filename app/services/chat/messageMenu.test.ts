import type { SystemConfigRsp } from '@contract/records/config'
import { expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import type { ChatMessage } from '../im/convert'
import { menuActions, RevokeLimit } from './messageMenu'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

const NOW = new Date('2026-05-01 12:00:00').getTime()

const message = (message_type: number, changes: Partial<ChatMessage>) =>
  ({ message_type, isSelf: false, status: 2, ...changes }) as ChatMessage

const at = (secondsAgo: number) =>
  `2026-05-01 ${new Date(NOW - secondsAgo * 1000).toTimeString().slice(0, 8)}`

test.each([
  ['an own text of 119 s', 1, { isSelf: true, create_time: at(119) }, ['COPY', 'REVOKE']],
  ['an own text of 120 s', 1, { isSelf: true, create_time: at(120) }, ['COPY']],
  ['an own picture', 5, { isSelf: true, create_time: at(30) }, ['REVOKE']],
  ['an own text without a time', 1, { isSelf: true, create_time: '' }, ['COPY']],
  ['an own text that only its sender sees', 1, { isSelf: true, create_time: at(1), status: 5 }, ['COPY']],
  ["the peer's text", 1, { create_time: at(1) }, ['COPY']],
])('the menu of %s', (_, kind, changes, actions) => {
  SystemConfig.server = { can_rollback_msg: 1 } as SystemConfigRsp
  expect(menuActions(message(kind, changes), NOW)).toEqual(actions)
  SystemConfig.server = null
  expect(menuActions(message(kind, changes), NOW)).not.toContain('REVOKE')
})

test('three messages a minute may be taken back from each peer', () => {
  const limit = new RevokeLimit()
  const take = (peer: number, second: number) =>
    limit.take(peer, { interval: 60, most: 3 }, NOW + second * 1000)
  expect([take(1, 0), take(1, 1), take(1, 2), take(1, 60)]).toEqual([true, true, true, false])
  expect([take(2, 60), take(1, 61)]).toEqual([true, true])
})
