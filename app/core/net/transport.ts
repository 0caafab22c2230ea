/*
 * The way of a request. Calling an endpoint, such as `Net.follow(…)`, runs `wire.send` (at the end of this file), which
 * passes the request through these functions and checks the result:
 *
 *   post         adds headers and body
 *   inTurn       only for `inOrder` endpoints: waits for the reply to the previous request to this path
 *   exchange     signs the request; while the device is offline, most requests wait here, and are then sent again
 *   sendNaming   (lostRequests.ts) names earlier requests without a reply: the server ignores them if they still arrive
 *   askTwice     only for `once` endpoints: sends the request again if the reply gets lost
 *   fetchAnswer  sends the request and reads the reply
 *   open         decrypts the result, or fails with `ServerRefusal`
 *
 * If no reply comes, the request fails with a `TransportFailure`, although the server may have acted. A `once` request,
 * such as a purchase, must not run twice: `askTwice` repeats it with the same signature. The server recognises it, and
 * sends the first reply again instead of acting. If the repeat gets no reply either, `settle` of the `TransportFailure`
 * asks whether the server has acted. All this is only done if the server says that it recognises repeats
 * (`knowsRepeats`).
 */
import { RefusalCode } from '@contract/codes'
import { type Endpoint, KNOWS_REPEATS, type SendOptions, wire } from '@contract/endpoint'
import { connectivity } from '@/platform/connectivity'
import { EncryptUtil } from '../encrypt'
import { EnvConfig } from '../env'
import { Global } from '../global'
import { hooks } from '../hooks'
import { md5 } from '../md5'
import { wait } from '../wait'
import { ServerRefusal, StaleReply, TransportFailure, Unknowable } from './failures'
import { headersFor, setNetToken } from './headers'
import { sendNaming } from './lostRequests'

type AnyEndpoint = Pick<
  Endpoint<unknown, unknown>,
  'path' | 'request' | 'reply' | 'header' | 'once' | 'inOrder'
>

/** Milliseconds after which a request that was sent is given up. Browsers would wait for minutes. */
const PATIENCE = 30_000
/** Milliseconds after which `askTwice` repeats a request: the connection may be dead, though it looks alive. */
const OVERDUE = 3000

interface Envelope {
  code: number
  message: string
  result: string
}

interface Answer {
  envelope: Envelope
  /** A new token for the session; null if the old one stays. */
  token: string | null
}

/**
 * Whether the server has said, with a header of its replies, that it recognises repeated requests. Another server might
 * act twice, so it gets each request once, without `Request-Lost`. The launch page waits for a reply, so this is known
 * before the user can do anything.
 */
let knowsRepeats = false

const fourDigits = () => String(Math.floor(Math.random() * 10_000)).padStart(4, '0')

/** The headers that sign a request. By its `Request-Id` the server also recognises a repeat. */
export function signature(path: string, random: string, now = Date.now()): Record<string, string> {
  return {
    'Request-Random': random,
    'Request-Timestamp': String(now),
    'Request-Id': md5(path + now + random + EnvConfig.get('REQUEST_KEY', '')),
  }
}

/** Aborted when the session ends: its requests are cancelled, and late replies are dropped. */
let running = new AbortController()

export const sessionSignal = (): AbortSignal => running.signal

export function endSession(): void {
  Global.session += 1
  running.abort()
  running = new AbortController()
}

/** Milliseconds in which the user is told only once: a single tap may send several requests. */
const TOGETHER = 1000
/** When the user was last told that the network is gone; 0 once it is back, or a server on this device answers. */
let lossToldAt = 0

/**
 * Tells the user if the network is gone. Requests that wait for it tell this each time: the tap that sent them has no
 * other visible effect. `once` requests, such as heartbeats, fail instead, and tell it only if nothing else has.
 */
function tellIfOffline(once = false): void {
  if (connectivity.isOnline() || (once ? lossToldAt > 0 : Date.now() - lossToldAt < TOGETHER)) return
  lossToldAt = Date.now()
  hooks.toast('当前网络不可用,请检查您的网络哦')
  void connectivity.nextConnection().then(() => (lossToldAt = 0))
}

/** Tells the user again that the network is gone, while requests wait for it. */
export function tellIfStillOffline(): void {
  if (lossToldAt > 0) tellIfOffline()
}

/**
 * Sends a request. Fails if the reply is not JSON with status 200: then it was cut off, or comes from something on the
 * way, such as the login page of a Wi-Fi network.
 */
async function fetchAnswer(path: string, request: RequestInit): Promise<Answer> {
  const response = await fetch(EnvConfig.requestUrl + path, request)
  if (response.status !== 200) throw new Error(`HTTP ${response.status}`)
  const envelope = await response.json()
  knowsRepeats ||= response.headers.has(KNOWS_REPEATS)
  lossToldAt = 0
  return { envelope, token: response.headers.get('ExchangeToken') }
}

/**
 * Sends a `once` request, and repeats it unchanged if the reply gets lost or takes longer than `OVERDUE`. The server
 * acts only once, and sends the same reply to both tries.
 */
async function askTwice(ask: () => Promise<Answer>, over: AbortSignal): Promise<Answer> {
  const begun = Date.now()
  const attempt = async () => {
    const answer = await ask()
    // After the device has slept, this refusal only means that the signature is too old by now. An earlier try may have
    // succeeded, perhaps one that the browser has then repeated by itself.
    if (answer.envelope.code === RefusalCode.EXPIRED && Date.now() - begun >= OVERDUE)
      throw new Error('too late to repeat')
    return answer
  }
  const first = attempt()
  const hasEnded = await Promise.race([first.catch(() => {}).then(() => true), wait(OVERDUE)])
  if (!hasEnded) return Promise.any([first, attempt()]).catch(() => first)
  return first.catch((error) => {
    if (over.aborted || !connectivity.isOnline()) throw error
    return attempt()
  })
}

/** Returns a signal that aborts as soon as one of `signals` does. `AbortSignal.any` is too new for many browsers. */
function firstOf(signals: AbortSignal[]): AbortSignal {
  const controller = new AbortController()
  const { signal } = controller
  for (const one of signals) one.addEventListener('abort', () => controller.abort(), { signal })
  if (signals.some(({ aborted }) => aborted)) controller.abort()
  return signal
}

/**
 * Signs and sends a request. If it fails while the browser is offline, it waits for the network, however long, and is
 * then signed and sent again; only a `once` request fails immediately. While the browser is online, every request fails
 * that gets no reply within about 30 seconds (`PATIENCE`).
 */
async function exchange(
  endpoint: AnyEndpoint,
  request: RequestInit,
  random: string,
  over: AbortSignal,
): Promise<Answer> {
  const { path, once } = endpoint
  const signed = signature(path, random)
  const ask = (lostHeader: Record<string, string>, patience = AbortSignal.timeout(PATIENCE)) => {
    const headers = { ...(request.headers as Record<string, string>), ...signed, ...lostHeader }
    return fetchAnswer(path, { ...request, headers, signal: firstOf([over, patience]) })
  }
  const id = signed['Request-Id']!
  const mayRepeat = knowsRepeats
  try {
    if (!mayRepeat) return await ask({})
    return await sendNaming(id, (lostHeader) =>
      once ? askTwice(() => ask(lostHeader), over) : ask(lostHeader),
    )
  } catch (error) {
    if (over.aborted) throw error
    tellIfOffline(once)
    // `settle` sends the request again, with its own id in the header `Request-Lost`. If the server has received the
    // first try, it repeats its reply. Otherwise it refuses the request.
    if (once)
      throw new TransportFailure(`${path}: ${error}`, async (patience) => {
        if (!mayRepeat) throw new Unknowable(path)
        return settle(endpoint, over, () => sendNaming(id, (lostHeader) => ask(lostHeader, patience)))
      })
    if (connectivity.isOnline()) throw error
    await connectivity.nextConnection(over)
    return exchange(endpoint, request, random, over)
  }
}

function adoptToken(token: string | null): void {
  if (!token || token === Global.profile.token) return
  Global.profile.token = token
  setNetToken()
}

/** By path, the last request of an `inOrder` endpoint: the next one waits for its reply. */
const turns = new Map<string, Promise<unknown>>()

function inTurn<T>(path: string, over: AbortSignal, ask: () => Promise<T>): Promise<T> {
  tellIfStillOffline() // the request before may be waiting for the network
  const askNow = () => (over.aborted ? Promise.reject(new StaleReply(path)) : ask())
  const answer = (turns.get(path) ?? Promise.resolve()).then(askNow, askNow)
  turns.set(path, answer)
  return answer
}

/** Returns the decrypted result, or an empty text if there is none. */
async function open({ envelope, token }: Answer, path: string, session: AbortSignal): Promise<unknown> {
  const text = envelope.code === 200 ? await EncryptUtil.decrypt(envelope.result) : ''

  if (session.aborted) throw new StaleReply(path)
  adoptToken(token)
  if (envelope.code !== 200) {
    hooks.refused(envelope.code, envelope.message)
    throw new ServerRefusal(envelope.code, envelope.message)
  }
  return text === '' ? '' : JSON.parse(text)
}

/** The error that the caller gets if no reply came. */
function failureOf(error: unknown, path: string, session: AbortSignal): Error {
  if (session.aborted) return new StaleReply(path)
  return error instanceof TransportFailure ? error : new TransportFailure(`${path}: ${error}`)
}

/** Asks what has become of a `once` request whose reply got lost, by sending it again (see `TransportFailure`). */
async function settle(
  { path, reply }: AnyEndpoint,
  over: AbortSignal,
  repeat: () => Promise<Answer>,
): Promise<unknown> {
  const answer = await repeat().catch((error) => {
    throw failureOf(error, path, over)
  })
  const { code } = answer.envelope
  if (code === RefusalCode.GIVEN_UP) return null
  if (code === RefusalCode.EXPIRED) throw new Unknowable(path)
  return reply.read(await open(answer, path, over))
}

/** Sends one request and opens the envelope of its answer. */
async function post(endpoint: AnyEndpoint, body: unknown, options: SendOptions): Promise<unknown> {
  const { path } = endpoint
  const { signal: session } = options.anySession ? new AbortController() : running
  const headers = await headersFor(endpoint.header)
  const request: RequestInit = {
    method: 'POST',
    headers: { ...headers, 'Content-Type': 'application/json' },
    body: body === undefined ? undefined : JSON.stringify(body),
    keepalive: options.keepalive,
  }
  const over = options.signal ? firstOf([session, options.signal]) : session
  const ask = () => exchange(endpoint, request, fourDigits(), over)
  const answer = await (endpoint.inOrder ? inTurn(path, over, ask) : ask()).catch((error) => {
    throw failureOf(error, path, session)
  })
  return open(answer, path, session)
}

/** Paths whose replies contain secrets or personal data. They are not even logged while developing. */
const unlogged = [
  '/adolescent_mode/',
  '/auth/',
  '/call/get_zego_token',
  '/exchange/get_withdraw_account',
  '/system/config',
  '/system/get_im_sig',
  '/system/open_app_config',
  '/system/send_sms',
  '/system/upload_token',
  '/user/check_bind_phone_code',
  '/user/identify',
  '/user/info',
]

wire.send = async (endpoint, body, options = {}) => {
  const result = await post(endpoint, endpoint.request.write(body), options)
  if (import.meta.env.DEV && !unlogged.some((path) => endpoint.path.startsWith(path)))
    console.debug('post', endpoint.path, result)
  return endpoint.reply.read(result)
}
