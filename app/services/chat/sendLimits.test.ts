import { expect, test, vi } from 'vitest'
import { SendLimits } from './sendLimits'

test('a kind of message waits for its answer and a second more, other kinds do not', async () => {
  vi.useFakeTimers()
  const limits = new SendLimits()
  let answer: (isSent: boolean) => void = () => {}
  const slow = () => new Promise<boolean>((resolve) => (answer = resolve))
  const first = limits.run('Text', slow)
  vi.advanceTimersByTime(5000)
  expect([limits.checkMsgTimeLimit('Text'), limits.checkMsgTimeLimit('Image')]).toEqual([false, true])
  expect(await limits.run('Text', slow)).toBe(false)
  answer(true)
  await first
  vi.advanceTimersByTime(1000)
  vi.setSystemTime(0)
  expect(limits.checkMsgTimeLimit('Text')).toBe(false)
  vi.advanceTimersByTime(1)
  // What was refused holds up nothing.
  expect(await limits.run('Text', async () => false)).toBe(false)
  expect(limits.checkMsgTimeLimit('Text')).toBe(true)
  vi.useRealTimers()
})
