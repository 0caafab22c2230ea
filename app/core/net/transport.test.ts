import { createCipheriv, createHash } from 'node:crypto'
import { RefusalCode, SmsPurpose } from '@contract/codes'
import * as request from '@contract/endpoints'
import { KNOWS_REPEATS } from '@contract/endpoint'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { windowNotes } from '@/platform/preferences'
import { wait } from '../wait'
import { EnvConfig } from '../env'
import { Global } from '../global'
import { hooks } from '../hooks'
import { ServerRefusal, StaleReply, TransportFailure, Unknowable } from './failures'
import { keepLostRequests } from './lostRequests'
import { endSession, signature, tellIfStillOffline } from './transport'

const sent: Request[] = []
let answers: (() => Response | Promise<Response>)[] = []
let isOnline = true
const network = new EventTarget()

function sealed(result: unknown): string {
  const cipher = createCipheriv('aes-128-cbc', EnvConfig.get('RESPONSE_KEY'), EnvConfig.get('RESPONSE_IV'))
  return cipher.update(JSON.stringify(result), 'utf8', 'base64') + cipher.final('base64')
}
const foreignReply = (result: unknown, headers = {}) =>
  Response.json({ code: 200, message: '', result: result === '' ? '' : sealed(result) }, { headers })
const reply = (result: unknown, headers = {}) => foreignReply(result, { [KNOWS_REPEATS]: '1', ...headers })
const expired = () => Response.json({ code: RefusalCode.EXPIRED, message: '', result: '' })
const unreachable = () => Promise.reject(new TypeError('Failed to fetch'))
const silent = () =>
  new Promise<never>((_, reject) => {
    const { signal } = sent.at(-1)!
    signal.addEventListener('abort', () => reject(signal.reason))
  })

beforeEach(async () => {
  isOnline = true
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('navigator', { get onLine() { return isOnline } }) // prettier-ignore
  vi.stubGlobal('addEventListener', network.addEventListener.bind(network))
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    sent.push(new Request(`http://server${url}`, init))
    return answers.shift()!()
  })
  network.dispatchEvent(new Event('online'))
  hooks.toast = vi.fn()
  hooks.refused = vi.fn()
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  answers = [() => reply({ nickname: '', id: 0 })]
  await request.userNickname() // the reply says that the server recognises repeats
  sent.length = 0
})
afterEach(() => vi.unstubAllGlobals())

test('a purchase is sent only once until the server has said that it recognises repeats', async () => {
  vi.resetModules()
  await import('./transport')
  const { exchangeCoin, userNickname } = await import('@contract/endpoints')
  const { Unknowable } = await import('./failures')
  answers = [unreachable, () => foreignReply({ nickname: '', id: 0 }), unreachable]
  const isUnknown = async () => {
    const failure = await exchangeCoin({ id: 7 }).catch((error) => error)
    await expect(failure.settle()).rejects.toBeInstanceOf(Unknowable)
  }
  await isUnknown()
  await userNickname()
  await isUnknown()
  expect(sent.map(({ headers }) => headers.has('Request-Lost'))).toEqual([false, false, false])
})

test('a request is signed with the MD5 of its path, its time, random digits and a key', () => {
  const headers = signature('/user/info', '0427', 1_700_000_000_000)
  const text = `/user/info17000000000000427${EnvConfig.get('REQUEST_KEY')}`
  expect(headers['Request-Id']).toBe(createHash('md5').update(text).digest('hex'))
})

test('the model of the device is sent unencrypted', async () => {
  answers = [() => reply({ status: true, code: '' })]
  await request.sendSms({ mobile: '13800000001', type: SmsPurpose.LOGIN, len: 4 })
  expect(sent[0].headers.get('Request-Device-Model')).toBe('a:tourist')
})

test('a reply is decrypted, and a request fails if it is refused or if the HTTP status is not 200', async () => {
  answers = [() => reply({ nickname: '晚风', id: 7 })]
  expect(await request.userNickname()).toEqual({ nickname: '晚风', id: 7 })

  answers = [() => Response.json({ code: RefusalCode.MATCH_OVER, message: '不行', result: '' })]
  await expect(request.userNickname()).rejects.toMatchObject({
    code: RefusalCode.MATCH_OVER,
    err: '服务器返回错误',
  })
  expect(hooks.refused).toHaveBeenCalledWith(RefusalCode.MATCH_OVER, '不行')

  const strangers = [204, 404, 500].map((status) => new Response(null, { status }))
  for (const answer of [...strangers, new Response('<p>Sign in to this network</p>')]) {
    answers = [() => answer]
    await expect(request.userNickname()).rejects.toBeInstanceOf(TransportFailure)
  }
})

test('a request that is never answered fails', async () => {
  const { timeout } = AbortSignal
  vi.spyOn(AbortSignal, 'timeout').mockImplementationOnce(() => timeout(5))
  answers = [silent]
  await expect(request.userNickname()).rejects.toBeInstanceOf(TransportFailure)
})

test('if a reply brings a new token, the next request uses it', async () => {
  answers = [
    () => reply({ nickname: '', id: 0 }, { ExchangeToken: 'second' }),
    () => reply({ nickname: '', id: 0 }),
  ]
  await request.userNickname()
  await request.userNickname()
  expect(Global.profile.token).toBe('second')
  expect(sent[1].headers.get('authorization')).toBe('second')
})

test('offline, a request waits and is then signed again, but a `once` request fails immediately', async () => {
  isOnline = false
  answers = [unreachable, unreachable, () => reply({ nickname: '回来了', id: 1 })]
  const waiting = request.userNickname()
  await vi.waitFor(() => expect(hooks.toast).toHaveBeenCalledWith('当前网络不可用,请检查您的网络哦'))
  await expect(request.accost({ id: 5 })).rejects.toBeInstanceOf(TransportFailure)
  network.dispatchEvent(new Event('online'))
  expect(await waiting).toMatchObject({ nickname: '回来了' })
  const [first, , second] = sent.map(({ headers }) => headers)
  expect(second.get('Request-Random')).toBe(first.get('Request-Random'))
  expect(second.get('Request-Id')).not.toBe(first.get('Request-Id'))

  isOnline = true
  answers = [unreachable]
  await expect(request.userNickname()).rejects.toBeInstanceOf(TransportFailure)
})

test('offline, every tap that has to wait says why, but heartbeats repeat nothing', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  isOnline = false
  const { userNickname: tap, onlineHeartBeat: beat } = request
  const change = () => request.setUserProfile({ open_appo: 1 }) // waits until the change before has been answered
  answers = [() => reply('')]
  await change()
  tellIfStillOffline()
  expect(hooks.toast, 'a server on the same device still answers').not.toHaveBeenCalled()
  for (const [asks, toasts] of [
    [[beat, beat], 1],
    [[tap, tap], 1],
    [[tap], 1],
    [[change], 1],
    [[change], 1],
    [[beat], 0],
  ] as const) {
    vi.setSystemTime(Date.now() + 1000)
    vi.mocked(hooks.toast).mockClear()
    answers = asks.map(() => unreachable)
    for (const ask of asks) ask().catch(() => {})
    await wait(5)
    expect(hooks.toast).toHaveBeenCalledTimes(toasts)
  }
  endSession()
  vi.useRealTimers()
})

test('if the reply to a `once` request gets lost, the app sends the same request again', async () => {
  const brokenOff = () =>
    new Response(new ReadableStream({ pull: (stream) => stream.error(new TypeError('network error')) }))
  for (const lost of [unreachable, brokenOff]) {
    answers = [lost, () => reply({ id: 5 })]
    expect(await request.addCommonWord({ content: '在吗', type: 1 })).toMatchObject({ id: 5 })
    const [first, second] = sent.splice(0).map(({ headers }) => headers.get('Request-Id'))
    expect(second).toBe(first)
  }
  answers = [unreachable, unreachable]
  await expect(request.accost({ id: 5 })).rejects.toBeInstanceOf(TransportFailure)
})

test('after three seconds without a reply, a `once` request is sent again beside the first try', async () => {
  vi.useFakeTimers()
  answers = [silent, () => reply({ id: 5 })]
  const added = request.addCommonWord({ content: '在吗', type: 1 })
  await vi.advanceTimersByTimeAsync(2900)
  expect(sent).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(200)
  vi.useRealTimers()
  expect(await added).toMatchObject({ id: 5 })
  expect(sent[1]!.headers.get('Request-Id')).toBe(sent[0]!.headers.get('Request-Id'))
})

test.each([
  ['the first try gets no reply', unreachable, TransportFailure],
  ['the browser has repeated the first try, too', expired, TransportFailure],
  ['the reply to the first try comes late', () => reply({ id: 5 }), { id: 5 }],
])('a `once` request that is repeated too late is not taken as refused: %s', async (_, answer, expected) => {
  vi.useFakeTimers()
  let end = () => {}
  const first = new Promise<void>((resolve) => (end = resolve)).then(answer)
  answers = [() => first, expired]
  const added = request.addCommonWord({ content: '在吗', type: 1 }).catch((error: unknown) => error)
  await vi.advanceTimersByTimeAsync(0)
  vi.setSystemTime(Date.now() + 300_000) // the phone sleeps
  await vi.advanceTimersByTimeAsync(3000)
  end()
  const result = await added
  vi.useRealTimers()
  if (typeof expected === 'function') expect(result).toBeInstanceOf(expected)
  else expect(result).toMatchObject(expected)
  expect(hooks.refused).not.toHaveBeenCalled()

  answers = [expired]
  await expect(request.accost({ id: 5 }), 'the clock is wrong').rejects.toBeInstanceOf(ServerRefusal)
})

test.each([
  ['gives the reply if the server has acted', () => reply({ id: 5 }), { id: 5 }],
  [
    'gives null if the server has not acted',
    () => Response.json({ code: RefusalCode.GIVEN_UP, message: '', result: '' }),
    null,
  ],
  ['fails if the server does not remember the request any more', expired, Unknowable],
  [
    'fails if the server has refused the request',
    () => Response.json({ code: 400, message: '不行', result: '' }),
    ServerRefusal,
  ],
  ['fails if no answer comes while the caller waits', silent, TransportFailure],
])('after the reply to a `once` request got lost, `settle` %s', async (_, answer, expected) => {
  answers = [unreachable, unreachable, answer]
  const failure = await request.addCommonWord({ content: '在吗', type: 1 }).catch((error) => error)
  const settled = await failure.settle(AbortSignal.timeout(100)).catch((error: unknown) => error)
  if (typeof expected === 'function') expect(settled).toBeInstanceOf(expected)
  else expect(settled).toEqual(expected && expect.objectContaining(expected))
  const [first, , last] = sent.map(({ headers }) => headers)
  expect([last!.get('Request-Id'), last!.get('Request-Lost')]).toEqual(
    Array(2).fill(first!.get('Request-Id')),
  )
  expect(hooks.refused).toHaveBeenCalledTimes(expected === ServerRefusal ? 1 : 0)
})

test('each request names the earlier ones without a reply, until the server has answered', async () => {
  const named = () => sent.map(({ headers }) => headers.get('Request-Lost'))
  const nickname = () => reply({ nickname: '', id: 0 })
  answers = [nickname, unreachable, unreachable, unreachable, nickname, nickname]
  await request.userNickname()
  sent.length = 0
  await expect(request.exchangeCoin({ id: 7 })).rejects.toBeInstanceOf(TransportFailure)
  await expect(request.userNickname()).rejects.toBeInstanceOf(TransportFailure)
  await request.userNickname()
  await request.userNickname()
  const [exchange, repeat, question] = sent.map(({ headers }) => headers.get('Request-Id'))
  expect(repeat).toBe(exchange)
  expect(named()).toEqual([null, null, exchange, `${exchange},${question}`, null])
})

test('a change of the profile is sent only after the one before has been answered or has failed', async () => {
  const set = (nickname: string) => request.editUserProfile({ nickname })
  let fail: (error: Error) => void = () => {}
  answers = [() => new Promise((_, reject) => (fail = reject)), () => reply('')]
  const first = set('晚风')
  const second = set('晚星')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  fail(new TypeError('Failed to fetch'))
  await expect(first).rejects.toBeInstanceOf(TransportFailure)
  await second
  expect(sent[1]!.headers.get('Request-Lost')).toContain(sent[0]!.headers.get('Request-Id'))
})

test('a request that its caller cancels fails immediately and is not repeated', async () => {
  const patience = new AbortController()
  answers = [silent]
  const asked = request.accost({ id: 5 }, { signal: patience.signal })
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  patience.abort()
  await expect(asked).rejects.toBeInstanceOf(TransportFailure)
  expect(sent, 'no repeat').toHaveLength(1)
})

test('requests of an earlier session fail silently, and their replies are ignored', async () => {
  const refused = () =>
    Response.json(
      { code: RefusalCode.SESSION_OVER, message: '登录已失效', result: '' },
      { headers: { ExchangeToken: 'old' } },
    )
  answers = [refused]
  const late = request.userNickname()
  endSession()
  await expect(late).rejects.toBeInstanceOf(StaleReply)
  expect(hooks.refused).not.toHaveBeenCalled()
  expect(Global.profile.token).not.toBe('old')

  for (const answer of [unreachable, silent]) {
    answers = [answer]
    const failing = request.userNickname()
    await Promise.resolve()
    endSession()
    await expect(failing).rejects.toBeInstanceOf(StaleReply)
  }

  isOnline = false
  answers = [unreachable]
  const waiting = request.userNickname()
  await vi.waitFor(() => expect(hooks.toast).toHaveBeenCalled())
  await wait(5)
  endSession()
  await expect(waiting).rejects.toBeInstanceOf(StaleReply)
})

test('after a reload, requests name the one that was under way, but not while another window waits for it', async () => {
  const page = Object.assign(new EventTarget(), { visibilityState: 'hidden' })
  vi.stubGlobal('document', page)
  keepLostRequests()
  answers = [silent]
  void request.accost({ id: 5 }).catch(() => {})
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  const id = sent[0]!.headers.get('Request-Id')!
  const isNamed = async () => {
    keepLostRequests()
    answers = [() => reply({ nickname: '', id: 0 })]
    await request.userNickname()
    return sent.at(-1)!.headers.get('Request-Lost')?.includes(id) ?? false
  }
  const isNamedElsewhere = () => {
    windowNotes.remove('lost_requests')
    return isNamed()
  }
  const hide = () => page.dispatchEvent(new Event('visibilitychange'))
  hide()
  expect(await isNamed(), 'the hidden page was killed').toBe(true)
  expect(await isNamedElsewhere(), 'the page is hidden').toBe(false)
  network.dispatchEvent(new Event('pagehide'))
  hide()
  expect(await isNamedElsewhere(), 'the page was closed').toBe(true)
  endSession()
})
