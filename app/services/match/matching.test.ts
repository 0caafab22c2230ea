import { FEMALE, MALE, VIDEO, VOICE } from '@contract/codes'
import type { SendOptions } from '@contract/endpoint'
import type { CallInfo } from '@contract/records/call'
import type { UserInfo } from '@contract/records/user'
import type { VideoFlipPushSignal } from '@contract/records/signals'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { GrabChatManager } from './grabChatManager'
import { matched, matchOffered } from './matchCalls'
import { VideoFlipManager } from './videoFlipManager'

/**
 * Replaces everything around a search. `log` lists requests, toasts and calls, `reply` answers the requests, and `app`
 * holds the listeners that learn when the app is hidden.
 */
const around = vi.hoisted(() => ({
  log: [] as string[],
  reply: null! as (request: string) => unknown,
  app: new Set<(state: string) => void>(),
}))

vi.mock('../net', () => ({
  Net: new Proxy(
    {},
    {
      get: (_, name: string) => (_body: unknown, options: SendOptions) => {
        around.log.push(name)
        return new Promise((resolve, reject) => {
          options?.signal?.addEventListener('abort', () => reject(new TransportFailure(name)))
          Promise.resolve(around.reply(name)).then((reply) => resolve(reply || {}), reject)
        })
      },
    },
  ),
}))
vi.mock('@/navigation/navigator', () => ({ Navigator: { isOpen: () => false, topName: 'ROOT' } }))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => around.log.push(text) } }))
vi.mock('@/platform/lifecycle', () => ({
  onLifecycle(listener: (state: string) => void) {
    around.app.add(listener)
    return () => around.app.delete(listener)
  },
  whenInUse: (act: () => void) => act(),
}))
vi.mock('../im/imClient', () => ({ imClient: { on: () => () => {} } }))
vi.mock('../call/devices', () => ({}))
vi.mock('../call/callManager', () => ({
  CallManager: {
    call: null,
    hasHeld: () => false,
    receive: ({ id }: CallInfo) => around.log.push(`call ${id}`),
    async place(request: () => Promise<CallInfo>) {
      this.receive(await request())
    },
  },
}))

const offer = { coin: 30, list: [] } as VideoFlipPushSignal
const info = (call_type: number) => ({ id: 5, call_type }) as CallInfo

const settle = () => vi.advanceTimersByTimeAsync(0)
const appIs = (state: string) => [...around.app].forEach((listener) => listener(state))
/** Holds back the answer to this request until the returned function is called. */
function holdBack(request: string): (error?: Error) => void {
  let answer!: (error?: Error) => void
  const held = new Promise(
    (resolve, reject) => (answer = (error) => (error ? reject(error) : resolve(info(VIDEO)))),
  )
  around.reply = (name) => (name === request ? held : undefined)
  return answer
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('navigator', { onLine: true })
  around.reply = () => {}
  Global.profile.userInfo = { sex: MALE } as UserInfo
})
afterEach(async () => {
  GrabChatManager.end()
  VideoFlipManager.end()
  await vi.advanceTimersByTimeAsync(20_000)
  vi.useRealTimers()
  around.log = []
})

test('a man is announced, looks for somebody and says every ten seconds that he still does', async () => {
  GrabChatManager.announce(VIDEO)
  await GrabChatManager.match(VIDEO)
  await vi.advanceTimersByTimeAsync(10_000)
  GrabChatManager.end()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(around.log).toEqual(['grabMaleWait', 'grabMatch', 'grabHeart', 'grabHeart', 'grabClose'])
})

test.each([
  ['a wait', 'grabMatch', () => GrabChatManager.match(VIDEO), GrabChatManager.end, 'grabClose'],
  [
    'a dial-out',
    'videoFlipCall',
    () => VideoFlipManager.call(offer, [1]),
    VideoFlipManager.end,
    'closeVideoFlip',
  ],
  [
    'a dial-out',
    'videoFlipHeartBeat',
    () => VideoFlipManager.call(offer, [1]),
    VideoFlipManager.end,
    'closeVideoFlip',
  ],
])('%s that is ended while %s is on its way does not run on', async (_, request, start, end, close) => {
  const answer = holdBack(request)
  void start()
  await settle()
  end()
  expect([GrabChatManager.type, VideoFlipManager.isCalling]).toEqual([null, false])
  answer()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(around.log.slice(-2)).toEqual([request, close])
})

test('a start that is refused, or never answered, leaves nothing behind', async () => {
  for (const answer of [() => Promise.reject(new ServerRefusal(120006, '')), () => new Promise(() => {})]) {
    around.reply = (name) => (name === 'grabMatch' ? answer() : undefined)
    const failed = expect(GrabChatManager.match(VIDEO)).rejects.toThrow()
    await vi.advanceTimersByTimeAsync(10_000)
    await failed
    expect(GrabChatManager.type).toBe(null)
    await settle()
    expect(around.log.at(-1)).toBe('grabClose')
  }
})

test('an end that the server has not heard of is told again, but not into the next wait', async () => {
  await GrabChatManager.match(VIDEO)
  const closes = () => around.log.filter((name) => name === 'grabClose').length
  around.reply = (name) => name === 'grabClose' && Promise.reject(new TransportFailure())
  GrabChatManager.end()
  await vi.advanceTimersByTimeAsync(2500)
  expect(closes()).toBe(2)
  await GrabChatManager.match(VIDEO)
  await vi.advanceTimersByTimeAsync(6000)
  expect(closes()).toBe(2)
  around.reply = () => {}
})

test('a refused heartbeat ends the wait and says so', async () => {
  const stops = vi.fn()
  const stop = EventManager.on('GRAB_MATCH_STOP', stops)
  around.reply = (name) => name === 'grabHeart' && Promise.reject(new ServerRefusal(30410, '匹配已结束'))
  await GrabChatManager.match(VOICE)
  await settle()
  expect([GrabChatManager.type, stops.mock.calls.length]).toEqual([null, 1])
  expect(around.log).toContain('匹配已结束')
  stop()
})

test('a dial-out that nobody answers ends as soon as the server gives it up', async () => {
  await VideoFlipManager.call(offer, [1])
  await settle()
  const end = Date.now() + 21_000
  around.reply = (name) =>
    name === 'videoFlipHeartBeat' && Date.now() >= end && Promise.reject(new ServerRefusal(30410, '无人接听'))
  await vi.advanceTimersByTimeAsync(20_000)
  expect(VideoFlipManager.isCalling).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(VideoFlipManager.isCalling).toBe(false)
  expect(around.log).toContain('无人接听')
})

test.each([
  ['for 19 s', 19_000, true, VIDEO],
  ['for 20 s', 20_000, true, null],
  ['for 20 s, with timers that sleep', 20_000, false, null],
])('nobody sees the app %s', async (_, time, hasTimers, expected) => {
  await GrabChatManager.match(VIDEO)
  appIs('paused')
  if (hasTimers) await vi.advanceTimersByTimeAsync(time)
  else vi.setSystemTime(Date.now() + time)
  appIs('resumed')
  await vi.advanceTimersByTimeAsync(5000)
  expect(GrabChatManager.type).toBe(expected)
})

test('a logout ends both, and tells the server nothing in the name of the next user', async () => {
  const answer = holdBack('grabMatch')
  void GrabChatManager.match(VIDEO)
  await settle()
  clearLoginInfo()
  answer()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(GrabChatManager.type).toBe(null)
  expect(around.log.at(-1)).toBe('grabMatch')
})

test.each([
  ['waits for it', VIDEO, 'call 5'],
  ['waits for another type', VOICE, 'grabHangup'],
  ['does not wait any more', null, 'grabHangup'],
])('a match for somebody who %s', async (_, type, expected) => {
  if (type !== null) await GrabChatManager.match(type as 1 | 2)
  await settle()
  matched(info(VIDEO))
  expect(around.log.at(-1)).toBe(expected)
})

test('one found too late is hung up until the server knows, and the next wait begins after that', async () => {
  const end = Date.now() + 1500
  around.reply = (name) =>
    name === 'grabHangup' && Date.now() < end && Promise.reject(new TransportFailure(name))
  matched(info(VIDEO))
  await settle()
  void GrabChatManager.match(VIDEO)
  expect(GrabChatManager.type).toBe(VIDEO)
  await vi.advanceTimersByTimeAsync(2500)
  expect(around.log.slice(0, 5)).toEqual([
    'grabHangup',
    'grabHangup',
    'grabHangup',
    'grabMaleWait',
    'grabMatch',
  ])
})

test('only a wait that runs here takes a man by itself, and not after it was ended', async () => {
  Global.profile.userInfo = { sex: FEMALE } as UserInfo
  const man = { to_user_id: 7, type: VIDEO, in_wait: 1, coin: 30, overTime: null }
  matchOffered(man)
  await settle()
  expect(around.log).toEqual([])

  await GrabChatManager.match(VIDEO)
  const answer = holdBack('grabAnswer')
  matchOffered(man)
  matchOffered(man)
  await settle()
  GrabChatManager.end()
  answer()
  await settle()
  expect(around.log.filter((name) => name === 'grabAnswer')).toHaveLength(1)
  expect(around.log.at(-1)).toBe('grabHangup')
})
