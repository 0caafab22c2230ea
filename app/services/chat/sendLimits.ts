import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import type { MsgSendType } from '@/core/enums'
import { wait } from '@/core/wait'

const PAUSE = 1000

/** Lets each kind of message out once a second, and not before the last one has been answered. */
export class SendLimits {
  readonly #busy = observable(new Set<MsgSendType>())
  readonly #last = new Map<MsgSendType, number>()
  /** When the next one of a kind may go out, where none gives up its turn. */
  readonly #turns = new Map<MsgSendType, Promise<unknown>>()

  // By a clock that nobody sets: one that is put back would hold up every message for as long.
  checkMsgTimeLimit(kind: MsgSendType, now = performance.now()): boolean {
    return !this.#busy.has(kind) && now - (this.#last.get(kind) ?? -Infinity) > PAUSE
  }

  /** One of this kind is on its way. */
  isSending(kind: MsgSendType): boolean {
    return this.#busy.has(kind)
  }

  /**
   * Sends unless the kind has to wait. The sender tells whether something went out: only that holds up the next one.
   * False when nothing did.
   */
  async run(kind: MsgSendType, send: () => Promise<boolean>): Promise<boolean> {
    if (!this.checkMsgTimeLimit(kind)) return false
    this.#busy.add(kind)
    try {
      const isSent = await send()
      if (isSent) this.#last.set(kind, performance.now())
      return isSent
    } finally {
      this.#busy.delete(kind)
    }
  }

  /** For what must not get lost: it waits until it may go out. Fails as the sender does. */
  inTurn<T>(kind: MsgSendType, send: () => Promise<T>): Promise<T> {
    const sent = (this.#turns.get(kind) ?? Promise.resolve()).then(send)
    const next = sent.then(
      () => wait(PAUSE),
      () => {},
    )
    this.#turns.set(kind, next)
    return sent
  }

  /** What another account has under way holds up nothing. */
  clear(): void {
    this.#turns.clear()
  }
}

/** Of this window: the pause holds for all chats together. */
export const sendLimits = new SendLimits()

atLogout(() => sendLimits.clear())
