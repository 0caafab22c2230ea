import { type ImMessage, type RelayCalls, type ReplyOf, type RequestOf, relayCodes } from '@contract/relay'
import { Emitter } from '../emitter'
import { Connection, type ImEvents, type ImResult, randomName } from './connection'
import { type Network, browserNetwork } from './network'

export type { ImEvents, ImResult } from './connection'

const notLoggedIn = { code: relayCodes.notConnected, desc: '未登录', data: null }

/** The message service of one user at a time. Requests never reject: a failure is an `ImResult`, too. */
export class ImClient {
  readonly #events = new Emitter<ImEvents>()
  readonly on = this.#events.on
  #connection: Connection | null = null

  constructor(private readonly network: Network = browserNetwork) {}

  /** Whether another window has taken over, or the session is over. */
  get isReplaced(): boolean {
    return this.#connection?.isKicked ?? false
  }

  /**
   * Connects, and resolves with the result of the first try. Further tries follow by themselves until `logout`; each
   * success is reported as "connected". With a new signature for the same user, an open connection is kept.
   */
  login(userId: string, userSig: string): Promise<ImResult<null>> {
    const held = this.#connection
    if (held?.userId === userId) {
      held.userSig = userSig
      return held.isLoggedIn ? Promise.resolve({ code: 0, desc: '', data: null }) : held.connect()
    }
    held?.end()
    this.#connection = new Connection(this.network, userId, userSig, this.#events.emit)
    return this.#connection.start()
  }

  /** Ends the connection and every timer. */
  logout(): void {
    this.#connection?.end()
    this.#connection = null
  }

  /** Connects again after "kicked_offline", and disconnects the window that has taken over. */
  takeOver(): Promise<ImResult<null>> {
    return this.#connection?.takeOver() ?? Promise.resolve(notLoggedIn)
  }

  call<K extends keyof RelayCalls>(
    call: K,
    ...[request]: RequestOf<K> extends void ? [] : [RequestOf<K>]
  ): Promise<ImResult<ReplyOf<K>>> {
    return this.#connection?.call(call, request as RequestOf<K>) ?? Promise.resolve(notLoggedIn)
  }

  /**
   * Sends `data`, the JSON text of an `IMMsgData`. The message arrives only once, even if the connection breaks. A
   * message that may be sent again after a reload needs a `name`. It has no timeout: only the relay's answer, or a
   * logout, ends the wait.
   */
  sendCustom(peer: string, data: string, name?: string): Promise<ImResult<ImMessage>> {
    const request = { client_id: name ?? randomName(), peer, data }
    return this.#connection?.call('send', request, name !== undefined) ?? Promise.resolve(notLoggedIn)
  }

  /** Adds a message to the user's own history only. The peer does not get it. */
  insertLocal(peer: string, data: string): Promise<ImResult<ImMessage>> {
    return this.call('insert_local', { client_id: randomName(), peer, data })
  }

  /** Up to `count` messages, newest first: those before the message with the id `before`, or the latest. */
  history(peer: string, count: number, before: string | null = null): Promise<ImResult<ImMessage[]>> {
    return this.call('history', { peer, before, count })
  }
}
