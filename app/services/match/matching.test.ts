import { type CallType, FEMALE, MALE, RefusalCode, VIDEO, VOICE } from '@contract/codes'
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

test('a search for a match announces the man, and sends a heartbeat every ten seconds', async () => {
  GrabChatManager.announce(VIDEO)
  await GrabChatManager.match(VIDEO)
  await vi.advanceTimersByTimeAsync(10_000)
  GrabChatManager.end()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(around.log).toEqual(['grabMaleWait', 'grabMatch', 'grabHeart', 'grabHeart', 'grabClose'])
})

test.each([
  ['a search', 'grabMatch', () => GrabChatManager.match(VIDEO), GrabChatManager.end, 'grabClose'],
  [
    'a call to several women',
    'videoFlipCall',
    () => VideoFlipManager.call(offer, [1]),
    VideoFlipManager.end,
    'closeVideoFlip',
  ],
  [
    'a call to several women',
    'videoFlipHeartBeat',
    () => VideoFlipManager.call(offer, [1]),
    VideoFlipManager.end,
    'closeVideoFlip',
  ],
])('%s that the user ends during the request %s does not go on', async (_, request, start, end, close) => {
  const answer = holdBack(request)
  void start()
  await settle()
  end()
  expect([GrabChatManager.type, VideoFlipManager.isCalling]).toEqual([null, false])
  answer()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(around.log.slice(-2)).toEqual([request, close])
})

test('a search whose start is refused or never answered ends', async () => {
  for (const answer of [
    () => Promise.reject(new ServerRefusal(RefusalCode.NOT_ENOUGH_COINS, '')),
    () => new Promise(() => {}),
  ]) {
    around.reply = (name) => (name === 'grabMatch' ? answer() : undefined)
    const failed = expect(GrabChatManager.match(VIDEO)).rejects.toThrow()
    await vi.advanceTimersByTimeAsync(10_000)
    await failed
    expect(GrabChatManager.type).toBe(null)
    await settle()
    expect(around.log.at(-1)).toBe('grabClose')
  }
})

test('if the end of a search gets no reply, it is sent again, but not during the next search', async () => {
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

test('a refused heartbeat ends the search, and the user is told why', async () => {
  const stops = vi.fn()
  const stop = EventManager.on('GRAB_MATCH_STOP', stops)
  around.reply = (name) =>
    name === 'grabHeart' && Promise.reject(new ServerRefusal(RefusalCode.MATCH_OVER, '匹配已结束'))
  await GrabChatManager.match(VOICE)
  await settle()
  expect([GrabChatManager.type, stops.mock.calls.length]).toEqual([null, 1])
  expect(around.log).toContain('匹配已结束')
  stop()
})

test('a call to several women ends as soon as the server gives it up', async () => {
  await VideoFlipManager.call(offer, [1])
  await settle()
  const end = Date.now() + 21_000
  around.reply = (name) =>
    name === 'videoFlipHeartBeat' &&
    Date.now() >= end &&
    Promise.reject(new ServerRefusal(RefusalCode.MATCH_OVER, '无人接听'))
  await vi.advanceTimersByTimeAsync(20_000)
  expect(VideoFlipManager.isCalling).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(VideoFlipManager.isCalling).toBe(false)
  expect(around.log).toContain('无人接听')
})

test.each([
  ['goes on if the app is hidden for 19 s', 19_000, true, VIDEO],
  ['ends if the app is hidden for 20 s', 20_000, true, null],
  ['ends if the app is hidden for 20 s while its timers are asleep', 20_000, false, null],
])('a search %s', async (_, time, hasTimers, expected) => {
  await GrabChatManager.match(VIDEO)
  appIs('paused')
  if (hasTimers) await vi.advanceTimersByTimeAsync(time)
  else vi.setSystemTime(Date.now() + time)
  appIs('resumed')
  await vi.advanceTimersByTimeAsync(5000)
  expect(GrabChatManager.type).toBe(expected)
})

test('a logout ends a search without another request, which would belong to the next user', async () => {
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
  ['opens the call if the user searches for this type', VIDEO, 'call 5'],
  ['is hung up if the user searches for another type', VOICE, 'grabHangup'],
  ['is hung up if the user does not search any more', null, 'grabHangup'],
])('a match %s', async (_, type, expected) => {
  if (type !== null) await GrabChatManager.match(type as CallType)
  await settle()
  matched(info(VIDEO))
  expect(around.log.at(-1)).toBe(expected)
})

test('a match that comes too late is hung up, repeatedly if necessary, before the next search', async () => {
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

test('a woman accepts a man automatically while she searches, but not after she has ended that', async () => {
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
