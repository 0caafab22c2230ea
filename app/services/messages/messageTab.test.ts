import type { SystemConfigRsp } from '@contract/records/config'
import { expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { mainTabs } from '../main/mainTabs'
import { isRiskRemindDue, watchMessageTab } from './messageTab'

const unread = vi.hoisted(() => ({ unread_count: 1 }))
vi.mock('../im/conversations', () => ({ Conversations: { fetch: async () => [unread], get: () => unread } }))
vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

test.each([
  [null, true],
  ['2026-04-30 12:00:01', false],
  ['2026-04-30 12:00:00', true],
  ['2026-05-02 12:00:00', false],
])('on 1 May at 12:00, a user who was last warned at %s is warned again: %j', (record, expected) => {
  expect(isRiskRemindDue(record, new Date('2026-05-01 12:00:00'))).toBe(expected)
})

test('one popup for several visits reminds the user of unread messages from the customer service', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  SystemConfig.server = { kefu_user_id: [1001] } as SystemConfigRsp
  const remind = vi.spyOn(Popup, 'showKefuMsgPopup').mockResolvedValue(undefined)
  const door = new Door<object>(async () => ({ default: () => null }))
  layers.add(door, {}, { look: 'page', name: 'ROOT' })
  const stop = watchMessageTab()
  /** Opens the message tab twice while another popup is open. Returns how many reminders there have been in all. */
  const visit = async (unread_count: number) => {
    const popup = layers.add(door, {}, { look: 'dialog', name: 'popup' })
    for (const tab of [3, 0, 3, 0]) {
      mainTabs.ROOT_INDEX = tab
      await vi.advanceTimersByTimeAsync(100)
    }
    unread.unread_count = unread_count
    layers.close(popup)
    await vi.advanceTimersByTimeAsync(2000)
    return remind.mock.calls.length
  }
  expect([await visit(0), await visit(2), await visit(2)]).toEqual([0, 1, 2])
  stop()
  vi.useRealTimers()
})
