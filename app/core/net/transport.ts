import { RefusalCode } from '@contract/codes'
import { type Endpoint, type SendOptions, wire } from '@contract/endpoint'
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

/** Whoever waits this long for an answer is told that there is none. Browsers wait for minutes. */
const PATIENCE = 30_000
/** A reply that has not come by then may be lost on a connection that still looks alive. */
const OVERDUE = 3000

interface Envelope {
  code: number
  message: string
  result: string
}

interface Answer {
  envelope: Envelope
  /** Renews that of the session. */
  token: string | null
}

const fourDigits = () => String(Math.floor(Math.random() * 10_000)).padStart(4, '0')

/** The headers that prove where a request comes from and when. */
export function signature(path: string, random: string, now = Date.now()): Record<string, string> {
  return {
    'Request-Random': random,
    'Request-Timestamp': String(now),
    'Request-Id': md5(path + now + random + EnvConfig.get('REQUEST_KEY', '')),
  }
}

/** Ends with the session: what was asked for before counts for nothing afterwards. */
let running = new AbortController()

export const sessionSignal = (): AbortSignal => running.signal

export function endSession(): void {
  Global.session += 1
  running.abort()
  running = new AbortController()
}

let isLossTold = false

/** Many requests fail while the network is gone. The user learns of it once. */
function tellLoss(): void {
  if (isLossTold) return
  isLossTold = true
  hooks.toast('当前网络不可用,请检查您的网络哦')
  void connectivity.nextConnection().then(() => (isLossTold = false))
}

/** What is no envelope comes from somebody else on the way, or was cut off. */
async function fetchAnswer(path: string, request: RequestInit): Promise<Answer> {
  const response = await fetch(EnvConfig.requestUrl + path, request)
  if (response.status !== 200) throw new Error(`HTTP ${response.status}`)
  return { envelope: await response.json(), token: response.headers.get('ExchangeToken') }
}

/**
 * What may happen only once has perhaps happened when its reply gets lost. The server answers an unchanged repeat as it
 * answered the first: so the caller learns how it stands. Where the first just hangs, the repeat goes out beside it.
 */
async function askTwice(ask: () => Promise<Answer>, over: AbortSignal): Promise<Answer> {
  const first = ask()
  const hasEnded = await Promise.race([first.catch(() => {}).then(() => true), wait(OVERDUE)])
  if (!hasEnded) return Promise.any([first, ask()]).catch(() => first)
  return first.catch((error) => {
    if (over.aborted || !connectivity.isOnline()) throw error
    return ask()
  })
}

/** Ends with the first of them. `AbortSignal.any` is too new for many browsers. */
function firstOf(signals: AbortSignal[]): AbortSignal {
  const controller = new AbortController()
  const { signal } = controller
  for (const one of signals) one.addEventListener('abort', () => controller.abort(), { signal })
  if (signals.some(({ aborted }) => aborted)) controller.abort()
  return signal
}

/** A request that got no answer while offline is sent again, newly signed, once the network is back. */
async function exchange(
  endpoint: AnyEndpoint,
  request: RequestInit,
  random: string,
  over: AbortSignal,
): Promise<Answer> {
  const { path, once } = endpoint
  const signed = signature(path, random)
  const ask = (lostHeader: Record<string, string>) => {
    const headers = { ...(request.headers as Record<string, string>), ...signed, ...lostHeader }
    return fetchAnswer(path, { ...request, headers, signal: firstOf([over, AbortSignal.timeout(PATIENCE)]) })
  }
  const id = signed['Request-Id']!
  try {
    return await sendNaming(id, (lostHeader) =>
      once ? askTwice(() => ask(lostHeader), over) : ask(lostHeader),
    )
  } catch (error) {
    if (over.aborted) throw error
    const isOnline = connectivity.isOnline()
    if (!isOnline) tellLoss()
    // The request names itself by now: if it has not come before, it does not count any more.
    if (once)
      throw new TransportFailure(`${path}: ${error}`, () => settle(endpoint, over, () => sendNaming(id, ask)))
    if (isOnline) throw error
    await connectivity.nextConnection(over)
    return exchange(endpoint, request, random, over)
  }
}

function adoptToken(token: string | null): void {
  if (!token || token === Global.profile.token) return
  Global.profile.token = token
  setNetToken()
}

/** The last request of each path whose requests wait for one another. */
const turns = new Map<string, Promise<unknown>>()

function inTurn<T>(path: string, over: AbortSignal, ask: () => Promise<T>): Promise<T> {
  const askNow = () => (over.aborted ? Promise.reject(new StaleReply(path)) : ask())
  const answer = (turns.get(path) ?? Promise.resolve()).then(askNow, askNow)
  turns.set(path, answer)
  return answer
}

/** The decoded result, or an empty text where there is none. */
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

/** Why no answer came, for whoever has asked. */
function failureOf(error: unknown, path: string, session: AbortSignal): Error {
  if (session.aborted) return new StaleReply(path)
  return error instanceof TransportFailure ? error : new TransportFailure(`${path}: ${error}`)
}

/** What has become of a request whose reply got lost. */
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

/** Replies with secrets or personal data, which are not even logged while developing. */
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
