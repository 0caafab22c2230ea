import { type Endpoint, type SendOptions, wire } from '@contract/endpoint'
import { connectivity } from '@/platform/connectivity'
import { EncryptUtil } from '../encrypt'
import { EnvConfig } from '../env'
import { Global } from '../global'
import { hooks } from '../hooks'
import { md5 } from '../md5'
import { ServerRefusal, StaleReply, TransportFailure } from './failures'
import { headersFor, setNetToken } from './headers'
import { sendNaming } from './lostRequests'

type AnyEndpoint = Pick<
  Endpoint<unknown, unknown>,
  'path' | 'request' | 'reply' | 'header' | 'once' | 'inOrder'
>

/** Whoever waits this long for an answer is told that there is none. Browsers wait for minutes. */
const PATIENCE = 30_000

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
 * answered the first: so the caller learns how it stands.
 */
async function askTwice(ask: () => Promise<Answer>, over: AbortSignal): Promise<Answer> {
  try {
    return await ask()
  } catch (error) {
    if (over.aborted || !connectivity.isOnline()) throw error
    return ask()
  }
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
  try {
    return await sendNaming(signed['Request-Id']!, (names) => {
      const headers = { ...(request.headers as Record<string, string>), ...signed, ...names }
      const ask = () => {
        const signal = firstOf([over, AbortSignal.timeout(PATIENCE)])
        return fetchAnswer(path, { ...request, headers, signal })
      }
      return once ? askTwice(ask, over) : ask()
    })
  } catch (error) {
    if (over.aborted || connectivity.isOnline()) throw error
    tellLoss()
    if (once) throw error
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

/** Sends one request and opens its envelope: the decoded result, or an empty text where there is none. */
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
  const answer = endpoint.inOrder ? inTurn(path, over, ask) : ask()
  const { envelope, token } = await answer.catch((error) => {
    throw session.aborted ? new StaleReply(path) : new TransportFailure(`${path}: ${error}`)
  })
  const text = envelope.code === 200 ? await EncryptUtil.decrypt(envelope.result) : ''

  if (session.aborted) throw new StaleReply(path)
  adoptToken(token)
  if (envelope.code !== 200) {
    hooks.refused(envelope.code, envelope.message)
    throw new ServerRefusal(envelope.code, envelope.message)
  }
  return text === '' ? '' : JSON.parse(text)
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
