import { FEMALE } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { CallWaiting } from './callWaiting'

const server = vi.hoisted(() => ({
  sent: [] as string[],
  answer: (): Promise<void> => Promise.resolve(),
}))
vi.mock('../../net', () => ({
  Net: {
    startWaitHeart: () => (server.sent.push('start'), server.answer()),
    closeWaitHeart: async () => void server.sent.push('close'),
  },
}))
const otherWindow = vi.hoisted(() => ({ takesOver: () => {} }))
vi.mock('../../im/imClient', () => ({
  imClient: { on: (_: string, listener: () => void) => (otherWindow.takesOver = listener) },
}))
vi.mock('../../call/callManager', () => ({ CallManager: { isBusy: () => false } }))

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  server.answer = () => Promise.resolve()
  Global.profile.userInfo = { sex: FEMALE } as UserInfo
})
afterEach(() => {
  CallWaiting.stopHeart()
  server.sent = []
  vi.useRealTimers()
})

const stop = () => EventManager.emit('APPO_PAGE_STOP_WAIT')

test('a woman who waits for calls from the wall sends heartbeats until the wait is stopped', async () => {
  await CallWaiting.startWaitHeart()
  await vi.advanceTimersByTimeAsync(20_000)
  stop()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(CallWaiting.isWaitOpen).toBe(false)
  expect(server.sent).toEqual(['start', 'start', 'start', 'close'])
  stop()
  expect(server.sent, 'closed again, since the first request may have got lost').toHaveLength(5)
})

test('a wait that is stopped while it starts does not go on, and the server is told twice', async () => {
  let arrive = () => {}
  server.answer = () => new Promise((resolve) => (arrive = resolve))
  const starting = CallWaiting.startWaitHeart()
  await vi.advanceTimersByTimeAsync(0)
  stop()
  arrive()
  await starting
  await vi.advanceTimersByTimeAsync(20_000)
  expect(CallWaiting.isWaitOpen).toBe(false)
  expect(server.sent).toEqual(['start', 'close', 'close'])
})

test('when another window of the user takes over, the wait ends in this one', async () => {
  await CallWaiting.startWaitHeart()
  otherWindow.takesOver()
  await vi.advanceTimersByTimeAsync(20_000)
  expect([CallWaiting.isWaitOpen, server.sent]).toEqual([false, ['start']])
})

test.each([
  ['a wait goes on after a lost heartbeat', new TransportFailure('lost'), true],
  ['a wait ends after a refused heartbeat', new ServerRefusal(403, 'over'), false],
])('%s', async (_, failure, goesOn) => {
  await CallWaiting.startWaitHeart()
  server.answer = () => Promise.reject(failure)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(CallWaiting.isWaitOpen).toBe(goesOn)
})
