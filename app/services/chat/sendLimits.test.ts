import { expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { SendLimits } from './sendLimits'

test('the next message of the same kind is possible only a second after the answer to the last one', async () => {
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
  // A message that was not sent does not hold up the next one.
  expect(await limits.run('Text', async () => false)).toBe(false)
  expect(limits.checkMsgTimeLimit('Text')).toBe(true)
  vi.useRealTimers()
})

test('a queued picture is sent a second after the one before, or immediately if that has failed', async () => {
  vi.useFakeTimers()
  const limits = new SendLimits()
  const sent: number[] = []
  const send = (picture: number, isSent = true) =>
    limits.inTurn('Image', async () => {
      await wait(5000)
      if (!isSent) throw new Error()
      sent.push(picture)
    })
  void send(1)
  const failing = send(2, false).catch(() => 'failed')
  void send(3)
  await vi.advanceTimersByTimeAsync(10_999)
  expect(sent).toEqual([1])
  await vi.advanceTimersByTimeAsync(1)
  expect(await failing).toBe('failed')
  await vi.advanceTimersByTimeAsync(5000)
  expect(sent).toEqual([1, 3])
  vi.useRealTimers()
})
