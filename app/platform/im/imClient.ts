import type { Infer } from '@contract/codec'
import { type ImMessage, type RelayCalls, relayCodes } from '@contract/relay'
import { Connection, type ImEvents, type ImResult, randomName } from './connection'
import { type Network, browserNetwork } from './network'

export type { ImEvents, ImResult } from './connection'

type Request<K extends keyof RelayCalls> = Infer<RelayCalls[K]['request']>
type Reply<K extends keyof RelayCalls> = Infer<RelayCalls[K]['reply']>
type Listener<K extends keyof ImEvents> = (value: ImEvents[K]) => void

const notLoggedIn = { code: relayCodes.notConnected, desc: '未登录', data: null }

/** The message service of one user at a time. Nothing here fails: every outcome is an `ImResult`. */
export class ImClient {
  readonly #listeners = new Map<keyof ImEvents, Set<Listener<never>>>()
  #connection: Connection | null = null

  constructor(private readonly network: Network = browserNetwork) {}

  /** Returns how to stop listening. */
  on<K extends keyof ImEvents>(event: K, listener: Listener<K>): () => void {
    const listeners = this.#listeners.get(event) ?? new Set()
    this.#listeners.set(event, listeners.add(listener))
    return () => void listeners.delete(listener)
  }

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
    this.#connection = new Connection(this.network, userId, userSig, (event, value) =>
      this.#emit(event, value),
    )
    return this.#connection.start()
  }

  /** Ends the connection and every timer. */
  logout(): void {
    this.#connection?.end()
    this.#connection = null
  }

  /** Comes back after "kicked_offline": the other window is then the one that has to go. */
  takeOver(): Promise<ImResult<null>> {
    return this.#connection?.connect(true) ?? Promise.resolve(notLoggedIn)
  }

  call<K extends keyof RelayCalls>(
    call: K,
    ...[request]: Request<K> extends void ? [] : [Request<K>]
  ): Promise<ImResult<Reply<K>>> {
    return this.#connection?.call(call, request as Request<K>) ?? Promise.resolve(notLoggedIn)
  }

  /** Sends the JSON text of an envelope. However often the line breaks meanwhile, it arrives once. */
  sendCustom(peer: string, data: string): Promise<ImResult<ImMessage>> {
    return this.call('send', { client_id: randomName(), peer, data })
  }

  /** Puts a record that the server made into the own history, where nobody else gets to see it. */
  insertLocal(peer: string, data: string): Promise<ImResult<ImMessage>> {
    return this.call('insert_local', { client_id: randomName(), peer, data })
  }

  /** Newest first, older than the message `before`; the newest ones without it. */
  history(peer: string, count: number, before: string | null = null): Promise<ImResult<ImMessage[]>> {
    return this.call('history', { peer, before, count })
  }

  #emit<K extends keyof ImEvents>(event: K, value: ImEvents[K]): void {
    for (const listener of this.#listeners.get(event) ?? []) (listener as Listener<K>)(value)
  }
}
