import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import type { MsgSendType } from '@/core/enums'
import { wait } from '@/core/wait'

const PAUSE = 1000

/** Limits how fast the user sends messages: of each kind one at a time, with a pause of a second after each. */
export class SendLimits {
  readonly #busy = observable(new Set<MsgSendType>())
  readonly #last = new Map<MsgSendType, number>()
  /** By kind: resolves when the next message of `inTurn` may be sent. */
  readonly #turns = new Map<MsgSendType, Promise<unknown>>()

  // Not `Date.now()`: if the system clock were set back by an hour, the user could send nothing for an hour.
  checkMsgTimeLimit(kind: MsgSendType, now = performance.now()): boolean {
    return !this.#busy.has(kind) && now - (this.#last.get(kind) ?? -Infinity) > PAUSE
  }

  isSending(kind: MsgSendType): boolean {
    return this.#busy.has(kind)
  }

  /**
   * Runs `send`, unless messages of this kind have to wait. Returns whether a message was sent. After a failure, the
   * next message need not wait.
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

  /** Runs `send` after the earlier messages of its kind, instead of refusing it like `run`. Rejects if `send` does. */
  inTurn<T>(kind: MsgSendType, send: () => Promise<T>): Promise<T> {
    const sent = (this.#turns.get(kind) ?? Promise.resolve()).then(send)
    const next = sent.then(
      () => wait(PAUSE),
      () => {},
    )
    this.#turns.set(kind, next)
    return sent
  }

  /** Empties the queue at logout, so that the next account does not wait for messages of this one. */
  clear(): void {
    this.#turns.clear()
  }
}

/** Limits how fast the user sends messages and gifts from this window, in all chats together. */
export const sendLimits = new SendLimits()

atLogout(() => sendLimits.clear())
