import { FREE_TIME } from '@contract/codes'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { CallClock } from './callClock'

let clock: CallClock

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 4, 1, 12, 0, 0) })
  vi.stubGlobal('window', globalThis)
  clock = new CallClock()
})
afterEach(() => clock.dispose())

test('the clock and the free time of a call stay right even if a timer is late', () => {
  clock.start(new Date(Date.now() + 10_500))
  const seen = Array.from({ length: 13 }, () => {
    const { callTimeText, freeRemainTime } = clock
    vi.advanceTimersByTime(1000)
    return `${callTimeText} ${freeRemainTime}`
  })
  expect([seen[0], seen[1], seen[10], seen[11], seen[12]]).toEqual([
    '00:00 10',
    '00:01 9',
    '00:10 0',
    '00:11 -1',
    '00:12 -1',
  ])
  // In a hidden page the timer may be late, here by 100 seconds: 13 + 100 + 1 seconds are 01:54.
  vi.setSystemTime(Date.now() + 100_000)
  vi.advanceTimersByTime(1000)
  expect(clock.callTimeText).toBe('01:54')
})

test.each([
  ['2026-05-01 11:58:55', FREE_TIME, '2026-05-01 12:00:30', '01:05', 30],
  ['2026-05-01 11:58:55', FREE_TIME, '2026-05-01 11:59:00', '01:05', 0],
  ['2026-05-01 11:58:55', 1, '2026-05-01 12:00:30', '01:05', -1],
  ['soon', FREE_TIME, '2026-05-01 12:00:30', '00:00', -1],
])(
  'at 12:00, a call answered at %s with free_flg %i until %s shows %s and %i free seconds',
  (answer_time, free_flg, sell_over_time, text, free) => {
    clock.start(null)
    clock.reset({ answer_time, free_flg, sell_over_time })
    expect([clock.callTimeText, clock.freeRemainTime]).toEqual([text, free])
  },
)
