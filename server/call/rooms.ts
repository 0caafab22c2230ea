import { RefusalCode } from '@contract/codes'
import { randomBytes } from 'node:crypto'
import { type RtcSignal, relayCodes } from '@contract/relay'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import type { World } from '../world'
import type { Call } from './call'

/**
 * Passes WebRTC signals between the two sides of a call. Each side has a secret token, so nobody else can take part.
 */
export class Rooms {
  readonly #tokens = new WeakMap<Call, Map<Account, string>>()

  readonly #listeners = new Map<Account, (signal: RtcSignal) => void>()

  constructor(private readonly world: World) {}

  /**
   * Calls `listener` with the WebRTC signals for a simulated person, who has no window. Returns a function that ends
   * this.
   */
  listen(user: Account, listener: (signal: RtcSignal) => void): () => void {
    this.#listeners.set(user, listener)
    return () => this.#listeners.get(user) === listener && this.#listeners.delete(user)
  }

  /** The user's token for the present call. */
  tokenFor(user: Account): string {
    const call = this.world.calls.of(user)
    if (!call) throw new Refusal(RefusalCode.CALL_OVER, '通话已结束')
    return this.#token(call, user)
  }

  /** Passes a signal on to the other side. Fails if it does not belong to an answered call of this user. */
  pass(user: Account, token: string, signal: RtcSignal): void {
    const call = this.world.calls.of(user)
    const isOwn =
      call &&
      call.answered !== null &&
      token === this.#token(call, user) &&
      signal.room_id === `${call.placed.caller.id}-${call.placed.callee.id}` &&
      signal.stream_id === `${user.id}-${call.other(user).id}`
    if (!isOwn) throw new Refusal(relayCodes.refused, '不在通话房间中')
    const peer = call.other(user)
    const listener = this.#listeners.get(peer)
    if (listener) return listener(signal)
    this.world.messages.mailbox(peer.id).push('rtc', { token: this.#token(call, peer), signal }, false)
  }

  #token(call: Call, side: Account): string {
    const tokens = this.#tokens.get(call) ?? new Map<Account, string>()
    this.#tokens.set(call, tokens)
    const token = tokens.get(side) ?? randomBytes(24).toString('hex')
    tokens.set(side, token)
    return token
  }
}
