import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Global } from './global'
import { TransportFailure } from './net/failures'
import { untilLoaded } from './untilLoaded'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a failed load is repeated after growing pauses until it succeeds, once for all callers', async () => {
  const load = vi.fn().mockResolvedValue(null)
  for (let failure = 0; failure < 3; failure++) load.mockRejectedValueOnce(new TransportFailure())
  void untilLoaded(load)
  void untilLoaded(load)
  await vi.advanceTimersByTimeAsync(2000 + 4000 + 7999)
  expect(load).toHaveBeenCalledTimes(3)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(load).toHaveBeenCalledTimes(4)
})

test('after a new login, a load does not wait for the pause of the session before', async () => {
  const load = vi.fn().mockResolvedValue(null).mockRejectedValueOnce(new TransportFailure())
  void untilLoaded(load)
  await vi.advanceTimersByTimeAsync(0)
  Global.session += 1
  void untilLoaded(load)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(load).toHaveBeenCalledTimes(2)
})
