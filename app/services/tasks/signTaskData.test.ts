import { AwardKind } from '@contract/codes'
import type { SignItem, SignTaskRsp } from '@contract/records/tasks'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { TransportFailure } from '@/core/net/failures'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { readBalances } from '../wallet/awards'
import { SignTaskData, weekOf } from './signTaskData'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))
vi.mock('../tellFailure', () => ({ tellFailure: vi.fn() }))
vi.mock('../wallet/awards', () => ({
  applyAward: vi.fn(),
  readBalances: vi.fn(),
  withAccount: (send: () => unknown) => send(),
}))
vi.mock('../net', () => ({ Net: { sign: vi.fn(), signTask: vi.fn() } }))

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 12) })
  vi.spyOn(Popup, 'showAwardsPopup').mockReset().mockResolvedValue(undefined)
  SignTaskData.clear()
})
afterEach(() => vi.useRealTimers())

const days = (count: number) => Array.from({ length: count }, (_, day) => ({ mark: day + 1 }) as SignItem)

test.each([
  [0, 14, 1, 7],
  [6, 14, 1, 7],
  [7, 14, 8, 14],
  [9, 14, 8, 14],
  [28, 30, 29, 30],
  // If all days are signed, the card shows the last week.
  [14, 14, 8, 14],
  [7, 7, 1, 7],
])('after sign-ins on %i of %i days, the card shows days %i to %i', (step, count, first, last) => {
  const marks = weekOf({ content: days(count), step }).map(({ mark }) => mark)
  expect([marks[0], marks.at(-1), marks.length]).toEqual([first, last, last - first + 1])
})

const record = (step: number, can_sign: number) => ({ content: days(14), step, can_sign }) as SignTaskRsp

test('the record of sign-ins is requested once a day, even if several cards show it', async () => {
  const ask = vi.mocked(Net.signTask).mockReset().mockResolvedValue(record(0, 1))
  const look = () => Promise.all([SignTaskData.getSignTask(), SignTaskData.getSignTask()])
  await look()
  await look()
  expect(ask).toHaveBeenCalledTimes(1)
  vi.setSystemTime(new Date(2026, 0, 6, 0, 2))
  await look()
  expect(ask).toHaveBeenCalledTimes(2)
  vi.setSystemTime(new Date(2026, 1, 6, 12))
  await look()
  expect(ask, 'the same day of another month').toHaveBeenCalledTimes(3)
})

test('after a missed day, the next sign-in is shown as the first one again', async () => {
  vi.mocked(Net.signTask).mockReset().mockResolvedValueOnce(record(3, 1)).mockResolvedValue(record(1, 0))
  vi.mocked(Net.sign)
    .mockReset()
    .mockResolvedValue({ type: AwardKind.COINS, num: 5, task_id: null, account: null })
  await SignTaskData.getSignTask()
  vi.setSystemTime(new Date(2026, 0, 6, 0, 0, 5))
  await SignTaskData.sign()
  await vi.runAllTimersAsync()
  expect(vi.mocked(Popup.showAwardsPopup).mock.calls).toMatchObject([[{ title: '已连续签到1天' }]])
})

test('a sign-in counts and shows its award although the reply gets lost', async () => {
  vi.mocked(Net.signTask).mockReset().mockResolvedValueOnce(record(3, 1)).mockResolvedValue(record(4, 0))
  vi.mocked(Net.sign).mockReset().mockRejectedValue(new TransportFailure('no answer'))
  await SignTaskData.getSignTask()
  expect(await Promise.all([SignTaskData.sign(), SignTaskData.sign()])).toEqual([true, true])
  await vi.runAllTimersAsync()
  expect(Net.sign).toHaveBeenCalledTimes(1)
  expect(vi.mocked(Popup.showAwardsPopup).mock.calls).toMatchObject([
    [{ title: '已连续签到4天', type: AwardKind.COINS }],
  ])
})

test.each([
  ['is shown after an earlier message, even if the card has closed meanwhile', true, 1],
  ['is not shown if the user has closed the card before the reply', false, 0],
])('the award of a sign-in %s', async (_, isOpen, times) => {
  vi.mocked(Net.signTask).mockReset().mockResolvedValue(record(4, 0))
  vi.mocked(Net.sign)
    .mockReset()
    .mockResolvedValue({ type: AwardKind.COINS, num: 5, task_id: null, account: null })
  Toast.current = { id: 1, text: '已置顶', type: 'top' }
  await SignTaskData.sign(() => isOpen)
  isOpen = false
  Toast.current = null
  await vi.runAllTimersAsync()
  expect(Popup.showAwardsPopup).toHaveBeenCalledTimes(times)
})

test('if the result of a sign-in is unknown, the next record from the server shows it', async () => {
  const lost = new TransportFailure('no answer')
  vi.mocked(Net.signTask)
    .mockReset()
    .mockResolvedValueOnce(record(3, 1))
    .mockRejectedValueOnce(lost)
    .mockResolvedValue(record(4, 0))
  vi.mocked(Net.sign).mockReset().mockRejectedValue(lost)
  vi.mocked(readBalances).mockClear()
  await SignTaskData.getSignTask()
  expect(await SignTaskData.sign()).toBe(false)
  await SignTaskData.getSignTask()
  expect([SignTaskData.canSign, vi.mocked(readBalances).mock.calls.length]).toEqual([false, 1])
})
