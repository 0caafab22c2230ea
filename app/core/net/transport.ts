import { type Endpoint, type SendOptions, SIGNATURE_HOLDS, wire } from '@contract/endpoint'
import { connectivity } from '@/platform/connectivity'
import { EncryptUtil } from '../encrypt'
import { md5 } from '../md5'
import { EnvConfig } from '../env'
import { Global } from '../global'
import { hooks } from '../hooks'
import { ServerRefusal, StaleReply, TransportFailure } from './failures'
import { headersFor, setNetToken } from './headers'

type AnyEndpoint = Pick<
  Endpoint<unknown, unknown>,
  'path' | 'request' | 'reply' | 'header' | 'once' | 'untilAnswered'
>

/** Whoever waits this long for an answer is told that there is none. Browsers wait for minutes. */
const PATIENCE = 30_000

interface Envelope {
  code: number
  message: string
  result: string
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

/** What a signature holds beside path and key. */
interface Stamp {
  random: string
  time: number
}

/** Those of requests that are wished for until they are answered, by what they ask for. */
const unanswered = new Map<string | null, Stamp>()

function stampFor(wish: string | null): Stamp {
  const now = Date.now()
  const held = unanswered.get(wish)
  if (held && now - held.time < SIGNATURE_HOLDS) return held
  const stamp = { random: fourDigits(), time: now }
  if (wish) unanswered.set(wish, stamp)
  return stamp
}

/** Ends with the session: what was asked for before counts for nothing afterwards. */
let running = new AbortController()

export function endSession(): void {
  Global.session += 1
  running.abort()
  running = new AbortController()
  unanswered.clear()
}

let isLossTold = false

/** Many requests fail while the network is gone. The user learns of it once. */
function tellLoss(): void {
  if (isLossTold) return
  isLossTold = true
  hooks.toast('当前网络不可用,请检查您的网络哦')
  void connectivity.nextConnection().then(() => (isLossTold = false))
}

/**
 * What may happen only once has perhaps happened when its reply gets lost. The server answers an unchanged repeat as it
 * answered the first: so the caller learns how it stands.
 */
async function askTwice(ask: () => Promise<Response>, session: AbortSignal): Promise<Response> {
  const askWhole = async () => {
    const response = await ask()
    await response.clone().arrayBuffer() // a reply that breaks off has got lost as well
    return response
  }
  try {
    return await askWhole()
  } catch (error) {
    if (session.aborted || !connectivity.isOnline()) throw error
    return askWhole()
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
  { random, time }: Stamp,
  session: AbortSignal,
): Promise<Response> {
  const { path, once } = endpoint
  const headers = { ...(request.headers as Record<string, string>), ...signature(path, random, time) }
  const ask = () => {
    const signal = firstOf([session, AbortSignal.timeout(PATIENCE)])
    return fetch(EnvConfig.requestUrl + path, { ...request, headers, signal })
  }
  try {
    return await (once ? askTwice(ask, session) : ask())
  } catch {
    if (session.aborted) throw new StaleReply(path)
    if (connectivity.isOnline()) throw new TransportFailure(`${path}: no answer`)
    tellLoss()
    if (once) throw new TransportFailure(`${path}: offline`)
    await connectivity.nextConnection(session).catch(() => {
      throw new StaleReply(path)
    })
    return exchange(endpoint, request, { random, time: Date.now() }, session)
  }
}

function adoptToken(token: string | null): void {
  if (!token || token === Global.profile.token) return
  Global.profile.token = token
  setNetToken()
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
  const wish = endpoint.untilAnswered ? path + String(request.body) : null
  const response = await exchange(endpoint, request, stampFor(wish), session)
  // What is no envelope comes from somebody else on the way, or was cut off.
  const envelope: Envelope | null = response.status === 200 ? await response.json().catch(() => null) : null
  const text = envelope?.code === 200 ? await EncryptUtil.decrypt(envelope.result) : ''

  if (session.aborted) throw new StaleReply(path)
  if (!envelope) throw new TransportFailure(`${path}: HTTP ${response.status}`)
  unanswered.delete(wish)
  adoptToken(response.headers.get('ExchangeToken'))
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
