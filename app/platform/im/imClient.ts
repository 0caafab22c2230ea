import { type ImMessage, type RelayCalls, type ReplyOf, type RequestOf, relayCodes } from '@contract/relay'
import { Emitter } from '../emitter'
import { Connection, type ImEvents, type ImResult, randomName } from './connection'
import { type Network, browserNetwork } from './network'

export type { ImEvents, ImResult } from './connection'

const notLoggedIn = { code: relayCodes.notConnected, desc: '未登录', data: null }

/** The message service of one user at a time. Nothing here fails: every outcome is an `ImResult`. */
export class ImClient {
  readonly #events = new Emitter<ImEvents>()
  readonly on = this.#events.on
  #connection: Connection | null = null

  constructor(private readonly network: Network = browserNetwork) {}

  /**
   * Tells how the first try went. Later ones follow by themselves until `logout`, and "connected" announces each that
   * succeeds. With a new signature for the same user the running connection goes on.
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

  /** Comes back after "kicked_offline": the other window is then the one that has to go. */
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
   * Sends the JSON text of an envelope. However often the line breaks meanwhile, it arrives once. Under a `name` that
   * the caller keeps it may have been sent before: then nobody but the relay says that it has failed.
   */
  sendCustom(peer: string, data: string, name?: string): Promise<ImResult<ImMessage>> {
    const request = { client_id: name ?? randomName(), peer, data }
    return this.#connection?.call('send', request, name !== undefined) ?? Promise.resolve(notLoggedIn)
  }

  /** Puts a record that the server made into the own history, where nobody else gets to see it. */
  insertLocal(peer: string, data: string): Promise<ImResult<ImMessage>> {
    return this.call('insert_local', { client_id: randomName(), peer, data })
  }

  /** Newest first, older than the message `before`; the newest ones without it. */
  history(peer: string, count: number, before: string | null = null): Promise<ImResult<ImMessage[]>> {
    return this.call('history', { peer, before, count })
  }
}
