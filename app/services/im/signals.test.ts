import { Changed } from '@contract/codes'
import { beforeEach, expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import type { Call } from '../call/call'
import { CallManager } from '../call/callManager'
import { AccountChanges } from '../mine/accountChanges'
import { handleNewMsg } from './signals'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))
vi.mock('./receiveChat', () => ({ receiveChat: () => handled('chat') }))

const handled = vi.fn()

beforeEach(() => {
  handled.mockReset()
  SystemConfig.isAuditMode = false
  CallManager.call = {} as Call
  vi.spyOn(AccountChanges, 'emitChangeInfo').mockImplementation(() => handled('account'))
  vi.spyOn(Popup, 'showCoinNotEnoughBS').mockImplementation(async () => handled('coins'))
})

const tips = { tips: '' }

test.each([
  ['send_message', {}, false, false, 'chat'],
  ['user_change_signal', { type: Changed.SESSION }, true, false, 'account'],
  // Without `from_server`, another user has sent the signal, and must not be able to sign this user out.
  ['user_change_signal', { type: Changed.SESSION }, false, false, undefined],
  ['call_coin_not_enough_remind_signal', tips, true, false, 'coins'],
  ['call_coin_not_enough_remind_signal', tips, true, true, undefined],
  ['CALL_COIN_NOT_ENOUGH_REMIND_SIGNAL', tips, true, false, undefined],
  ['toString', {}, true, false, undefined],
])('%s %j (from_server %s, isAuditMode %s) leads to %s', (type, data, from_server, isAuditMode, expected) => {
  SystemConfig.isAuditMode = isAuditMode
  const message = { data: JSON.stringify({ type, msg: '', data }), from_server }
  handleNewMsg(message as Parameters<typeof handleNewMsg>[0])
  expect(handled.mock.calls.map(([what]) => what)).toEqual(expected ? [expected] : [])
})
