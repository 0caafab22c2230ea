import { autorun } from 'mobx'
import { expect, test, vi } from 'vitest'
import { atNewDay, followDays } from './day'
import { chatDayDistance } from './timeTexts'

test('after midnight, the labels of times change, and daily data are fetched again', async () => {
  const evening = new Date(2026, 0, 5, 23, 50)
  vi.useFakeTimers({ now: evening })
  const stop = followDays()
  const renew = vi.fn()
  atNewDay(renew)
  const labels: string[] = []
  autorun(() => labels.push(chatDayDistance(evening)))
  await vi.advanceTimersByTimeAsync(30 * 60_000)
  stop()
  expect(labels).toEqual(['23:50', '昨天 23:50'])
  expect(renew).toHaveBeenCalledOnce()
})
