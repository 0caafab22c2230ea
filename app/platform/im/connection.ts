import { bytesToHex, randomBytes } from '@noble/hashes/utils.js'
import type { Infer } from '@contract/codec'
import {
  RelayPush,
  RelayReply,
  RelayRequest,
  type RelayCalls,
  type RelayPushes,
  type ReplyOf,
  type RequestOf,
  relayCalls,
  relayCodes,
  relayPushes,
} from '@contract/relay'
import type { Network, Socket } from './network'

/** Milliseconds to wait before each new try to connect. The last value is used for all later tries. */
const PAUSES = [500, 1000, 2000, 4000, 8000, 15_000, 30_000]
/** Milliseconds for the socket to open and the login to be answered. */
const LOGIN_TIME = 10_000
const REQUEST_TIME = 20_000
/** Milliseconds between two pings. The connection is given up if nothing has arrived since the last ping. */
const PULSE = 6000
/** Milliseconds for an answer to the ping that is sent when the page is visible again or the network is back. */
const PROBE_TIME = 3000

/** The fixed ids of a login and a ping, which only concern the current socket. */
const LOGIN = 0
const PING = -1

const REPLACED = '已在其他窗口登录'

export interface ImResult<T> {
  /** 0 is success. */
  code: number
  desc: string
  data: T | null
}

type Pushes = { [K in keyof RelayPushes]: Infer<RelayPushes[K]> }

export interface ImEvents extends Pushes {
  connecting: void
  connected: void
  /** A connection was lost or a login failed; the next try follows by itself. */
  connect_failed: { code: number; desc: string }
  /** The user needs a new signature to log in. Reported again after each try with the old one. */
  user_sig_expired: void
  /**
   * Conversations and messages have to be loaded again, since some may have been missed. Comes after the first login,
   * after `takeOver`, and if the relay no longer has all missed pushes.
   */
  sync_finish: void
}

type Timer = ReturnType<typeof setTimeout> | undefined

interface Pending {
  call: keyof RelayCalls
  text: string
  /** For `send`: whether the relay may already have the message. If so, there is no timeout. */
  isOut: boolean
  settle(code: number, desc: string, body: unknown): void
}

/** One user's connection to the relay, from `start` to `end`. If it breaks, it reconnects by itself. */
export class Connection {
  readonly #window = randomName()
  readonly #pending = new Map<number, Pending>()
  #lastRequest = 0
  /** Number of the last numbered push. Null: with the next login this window replaces the user's other window. */
  #lastPush: number | null = null
  #failures = 0

  #socket: Socket | null = null
  #isLoggedIn = false
  /** Whether the relay has sent anything since the last ping. */
  #isAlive = false
  #isKicked = false
  #stopListening = () => {}
  #onOutcome: (result: ImResult<null>) => void = () => {}
  #retry: Timer
  #deadline: Timer
  #pulse: Timer

  constructor(
    private readonly network: Network,
    readonly userId: string,
    public userSig: string,
    private readonly emit: <K extends keyof ImEvents>(event: K, value: ImEvents[K]) => void,
  ) {}

  get isLoggedIn(): boolean {
    return this.#isLoggedIn
  }

  /** Whether another window has taken over, or the session is over. */
  get isKicked(): boolean {
    return this.#isKicked
  }

  start(): Promise<ImResult<null>> {
    this.#stopListening = this.network.onWake(() => this.#wake())
    return this.connect()
  }

  /** Connects again, and disconnects the window that has replaced this one. */
  takeOver(): Promise<ImResult<null>> {
    this.#lastPush = null
    return this.connect()
  }

  /** Tries to connect immediately, and resolves with the result of this try. */
  connect(): Promise<ImResult<null>> {
    this.#isKicked = false
    this.#drop()
    this.#tellOutcome(relayCodes.notConnected, '重新连接')
    this.emit('connecting', undefined)
    const isCurrent = () => this.#socket === socket
    const socket: Socket = this.network.open({
      opened: () => isCurrent() && this.#logIn(),
      received: (text) => isCurrent() && this.#receive(text),
      closed: () => isCurrent() && this.#fail(),
    })
    this.#socket = socket
    this.#deadline = setTimeout(() => this.#fail(), LOGIN_TIME)
    return new Promise((resolve) => (this.#onOutcome = resolve))
  }

  /**
   * Sends a request to the relay, immediately or after the next login. If the connection breaks before the answer, the
   * request is sent again. `isOut`: this message may already have been sent before the page was reloaded.
   */
  call<K extends keyof RelayCalls>(
    call: K,
    request: RequestOf<K>,
    isOut = false,
  ): Promise<ImResult<ReplyOf<K>>> {
    if (this.#isKicked && !isOut)
      return Promise.resolve({ code: relayCodes.kickedOffline, desc: REPLACED, data: null })
    return new Promise((resolve) => {
      const id = ++this.#lastRequest
      const timer = setTimeout(() => {
        if (!pending.isOut) this.#settle(id, relayCodes.notConnected, '连接超时', null)
      }, REQUEST_TIME)
      const settle: Pending['settle'] = (code, desc, body) => {
        clearTimeout(timer)
        resolve(code === 0 ? readReply(call, body) : { code, desc, data: null })
      }
      const pending: Pending = { call, text: write(id, call, request, this.#lastPush ?? 0), isOut, settle }
      this.#pending.set(id, pending)
      if (this.#isLoggedIn) this.#put(pending)
    })
  }

  /** Signs off and stops everything. */
  end(): void {
    if (this.#isLoggedIn) this.#socket?.send(write(++this.#lastRequest, 'logout', undefined))
    this.#stopListening()
    this.#drop()
    this.#tellOutcome(relayCodes.notConnected, '未登录')
    for (const id of this.#pending.keys()) this.#settle(id, relayCodes.notConnected, '未登录', null)
  }

  #logIn(): void {
    const login = {
      user_id: this.userId,
      user_sig: this.userSig,
      window: this.#window,
      takes_over: this.#lastPush === null,
      last_push: this.#lastPush,
    }
    this.#socket?.send(write(LOGIN, 'login', login))
  }

  #receive(text: string): void {
    this.#isAlive = true
    const message: unknown = JSON.parse(text)
    if (typeof message === 'object' && message !== null && 'push' in message)
      return this.#take(RelayPush.read(message))
    const { id, code, desc, body } = RelayReply.read(message)
    if (id !== LOGIN) return this.#settle(id, code, desc, body)
    if (code === 0) return this.#loggedIn(relayCalls.login.reply.read(body))
    if (code === relayCodes.kickedOffline) return this.#kicked()
    this.#fail(code, desc)
    if (code === relayCodes.signatureExpired) this.emit('user_sig_expired', undefined)
  }

  #loggedIn({ push, missed_lost }: ReplyOf<'login'>): void {
    const isFirst = this.#lastPush === null
    clearTimeout(this.#deadline)
    this.#lastPush = push
    this.#failures = 0
    this.#isLoggedIn = true
    this.#startPulse()
    for (const pending of this.#pending.values()) this.#put(pending)
    this.#tellOutcome(0, '')
    this.emit('connected', undefined)
    if (isFirst || missed_lost) this.emit('sync_finish', undefined)
  }

  #take({ push, number, body }: Infer<typeof RelayPush>): void {
    if (number !== null) {
      if (number <= (this.#lastPush ?? 0)) return
      this.#lastPush = number
    }
    if (push === 'kicked_offline') return this.#kicked()
    if (!Object.hasOwn(relayPushes, push)) return
    const event = push as keyof RelayPushes
    let value: ImEvents[typeof event]
    try {
      value = relayPushes[event].read(body)
    } catch (error) {
      return console.warn(`【Kivora】<IM>:unreadable ${push}`, error)
    }
    this.emit(event, value)
  }

  #put(pending: Pending): void {
    this.#socket?.send(pending.text)
    pending.isOut = pending.call === 'send'
  }

  #settle(id: number, code: number, desc: string, body: unknown): void {
    const pending = this.#pending.get(id)
    this.#pending.delete(id)
    pending?.settle(code, desc, body)
  }

  /** Gives up the connection, and starts the next try after a pause. */
  #fail(code: number = relayCodes.notConnected, desc = '连接已断开'): void {
    this.#drop()
    const pause = PAUSES[Math.min(this.#failures++, PAUSES.length - 1)]
    this.#retry = setTimeout(() => void this.connect(), pause)
    this.#tellOutcome(code, desc)
    this.emit('connect_failed', { code, desc })
  }

  /** Another window has connected, or the session is over: this window does not reconnect by itself. */
  #kicked(): void {
    this.#isKicked = true
    this.#drop()
    this.#tellOutcome(relayCodes.kickedOffline, REPLACED)
    for (const [id, { isOut }] of this.#pending)
      if (!isOut) this.#settle(id, relayCodes.notConnected, REPLACED, null)
    this.emit('kicked_offline', undefined)
  }

  #wake(): void {
    if (this.#isKicked) return
    this.#failures = 0
    if (!this.#isLoggedIn) return void this.connect()
    this.#ping()
    this.#startPulse()
    clearTimeout(this.#deadline)
    this.#deadline = setTimeout(() => this.#isAlive || this.#fail(), PROBE_TIME)
  }

  #startPulse(): void {
    clearInterval(this.#pulse)
    this.#pulse = setInterval(() => this.#beat(), PULSE)
  }

  #beat(): void {
    if (this.#isAlive) this.#ping()
    else this.#fail()
  }

  #ping(): void {
    this.#isAlive = false
    this.#socket?.send(write(PING, 'ping', undefined))
  }

  #tellOutcome(code: number, desc: string): void {
    this.#onOutcome({ code, desc, data: null })
    this.#onOutcome = () => {}
  }

  /** Closes the socket, and stops the timers of the connection. */
  #drop(): void {
    clearTimeout(this.#retry)
    clearTimeout(this.#deadline)
    clearInterval(this.#pulse)
    this.#isLoggedIn = false
    const socket = this.#socket
    this.#socket = null
    socket?.close()
  }
}

const write = <K extends keyof RelayCalls>(id: number, call: K, request: RequestOf<K>, last_push = 0) =>
  JSON.stringify(
    RelayRequest.write({ id, call, body: relayCalls[call].request.write(request as never), last_push }),
  )

function readReply<K extends keyof RelayCalls>(call: K, body: unknown): ImResult<ReplyOf<K>> {
  try {
    return { code: 0, desc: '', data: relayCalls[call].reply.read(body) as ReplyOf<K> }
  } catch (error) {
    return { code: relayCodes.badRequest, desc: String(error), data: null }
  }
}

export const randomName = () => bytesToHex(randomBytes(12))
