import type { IncomingMessage, Server } from 'node:http'
import type { Duplex } from 'node:stream'
import { type Codec, type Infer, ReadError } from '@contract/codec'
import {
  RELAY_PATH,
  type RelayCalls,
  RelayReply,
  RelayRequest,
  type RequestOf,
  relayCalls,
  relayCodes,
} from '@contract/relay'
import { WebSocket, WebSocketServer } from 'ws'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { parseJson } from '../http/body'
import { SECOND } from '../time'
import type { World } from '../world'
import { requests } from './requests'
import type { UserWindow } from './mailbox'
import { tellArrival } from './presence'

const PULSE = 10 * SECOND
const LOGIN_TIME = 10 * SECOND
const LARGEST = 64 * 1024
/** Bytes that may wait for a window that does not read. With more, the connection ends. */
const MOST_WAITING = 16 * 1024 * 1024

type AnyCall = { request: Codec<unknown>; reply: Codec<unknown> }
type AnyHandler = (context: object, request: unknown) => unknown

/** The WebSocket server of the message service. Each socket is a `Connection`. */
export class Relay {
  readonly #sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST })
  readonly #answered = new WeakSet<WebSocket>()
  readonly #pulse = setInterval(() => this.#beat(), PULSE).unref()

  constructor(
    private readonly world: World,
    server: Server,
  ) {
    server.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      if (request.url !== RELAY_PATH) return socket.destroy()
      this.#sockets.handleUpgrade(request, socket, head, (opened) => this.#accept(opened))
    })
    world.sessions.onEnd = (userId) => {
      world.calls.leave(world.accounts.get(userId)!)
      kick(world, userId)
    }
  }

  close(): void {
    clearInterval(this.#pulse)
    for (const socket of this.#sockets.clients) socket.terminate()
  }

  #accept(socket: WebSocket): void {
    const connection = new Connection(this.world, socket)
    this.#answered.add(socket)
    const login = setTimeout(() => connection.isLoggedIn || socket.terminate(), LOGIN_TIME)
    socket.on('pong', () => {
      this.#answered.add(socket)
      connection.hear()
    })
    socket.on('message', (data) => {
      connection.take(String(data))
      connection.hear()
    })
    socket.on('close', () => {
      clearTimeout(login)
      connection.end()
    })
    socket.on('error', () => socket.terminate())
  }

  /** Pings all sockets, and closes those that have not answered the last ping. */
  #beat(): void {
    for (const socket of this.#sockets.clients) {
      if (!this.#answered.delete(socket)) socket.terminate()
      else socket.ping()
    }
    this.world.sending.settle()
  }
}

/** Disconnects a user's window, and tells it not to reconnect by itself. */
function kick(world: World, userId: number): void {
  const mailbox = world.messages.mailbox(userId)
  const { window } = mailbox
  if (!window) return
  mailbox.push('kicked_offline', undefined, false)
  mailbox.close(world.now())
  window.close()
}

/** One socket, and the user who has logged in on it. */
class Connection {
  #me: Account | null = null
  #window: UserWindow | null = null

  constructor(
    private readonly world: World,
    private readonly socket: WebSocket,
  ) {}

  get isLoggedIn(): boolean {
    return this.#me !== null
  }

  take(text: string): void {
    let request: Infer<typeof RelayRequest>
    try {
      request = RelayRequest.read(parseJson(text))
    } catch {
      return this.socket.close(1007, 'no request')
    }
    const { id, call, body, last_push } = request
    const reply = (code: number, desc: string, body: unknown) =>
      this.#send(JSON.stringify(RelayReply.write({ id, code, desc, body })))
    try {
      if (call === 'login')
        return this.#login(relayCalls.login.request.read(body), (login) => reply(0, '', login))
      if (call === 'logout') return this.#logout(() => reply(0, '', null))
      reply(0, '', this.#answer(call, body, last_push ?? Infinity))
    } catch (error) {
      if (error instanceof Refusal) return reply(error.code, error.message, null)
      const isUnreadable = error instanceof ReadError
      this.world.log(`${RELAY_PATH} ${call}: ${isUnreadable ? error.message : (error as Error).stack}`)
      if (isUnreadable) reply(relayCodes.badRequest, '请求参数错误', null)
      else reply(500, '服务器开小差了，请稍后再试', null)
    }
  }

  /** The window has sent something: notes the time. */
  hear(): void {
    const mailbox = this.#mailbox
    if (mailbox && mailbox.window === this.#window) mailbox.heard = this.world.now()
  }

  end(): void {
    const mailbox = this.#mailbox
    if (mailbox && mailbox.window === this.#window) mailbox.close(this.world.now())
    this.#me = this.#window = null
  }

  #send(text: string): void {
    if (this.socket.bufferedAmount > MOST_WAITING) return this.socket.terminate()
    this.socket.send(text)
  }

  get #mailbox() {
    return this.#me && this.world.messages.mailbox(this.#me.id)
  }

  #answer(call: string, body: unknown, lastPush: number): unknown {
    const mailbox = this.#mailbox
    if (!mailbox || mailbox.window !== this.#window) throw new Refusal(relayCodes.notConnected, '未登录')
    const handler = Object.hasOwn(requests, call)
      ? (requests[call as keyof typeof requests] as AnyHandler)
      : null
    if (!handler) throw new Refusal(relayCodes.badRequest, '不支持的请求')
    const { request, reply } = relayCalls[call as keyof RelayCalls] as AnyCall
    return reply.write(handler({ world: this.world, me: this.#me, mailbox, lastPush }, request.read(body)))
  }

  #login(
    { user_id, user_sig, window: name, takes_over, last_push }: RequestOf<'login'>,
    reply: (login: unknown) => void,
  ): void {
    const { world, socket } = this
    const me = world.accounts.get(Number(user_id))
    if (!me || me.new_flg || world.sessions.of(me.id)?.imSig !== user_sig)
      throw new Refusal(relayCodes.signatureExpired, '登录已失效')
    me.has_entered = true
    this.end()
    const mailbox = world.messages.mailbox(me.id)
    // Even if the other window is closed by now: this one does not know what the user has done there.
    const isOther = mailbox.lastWindow !== null && mailbox.lastWindow !== name
    if (isOther && !takes_over) throw new Refusal(relayCodes.kickedOffline, '已在其他窗口登录')
    if (isOther) kick(world, me.id)
    else mailbox.window?.close()

    const wasPresent = mailbox.isPresent(world.now())
    this.#me = me
    this.#window = { name, send: (text) => this.#send(text), close: () => socket.close() }
    const missed = mailbox.open(this.#window, last_push)
    reply({ push: mailbox.log.last - (missed?.length ?? 0), missed_lost: missed === null })
    // Sent first: if the connection breaks among the missed pushes, the next login only asks for later changes.
    if (last_push !== null && missed) mailbox.tellChangesSince(last_push)
    for (const text of missed ?? []) this.#send(text)
    world.calls.windowOpened(me, last_push === null)
    if (!wasPresent) tellArrival(world, me)
  }

  #logout(reply: () => void): void {
    const mailbox = this.#mailbox
    if (mailbox && mailbox.window === this.#window) mailbox.leave()
    this.#me = this.#window = null
    reply()
  }
}
