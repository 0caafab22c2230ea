import { randomBytes } from 'node:crypto'
import { MINUTE } from '../time'

const LIFE = 5 * MINUTE

/** Random codes, each of which stands for a value. A code can be redeemed once, within five minutes. */
export class Tickets {
  /** The newest last. */
  readonly #open = new Map<string, { value: string; issued: number }>()

  issue(value: string, now: number): string {
    for (const [held, { issued }] of this.#open) {
      if (now - issued <= LIFE) break
      this.#open.delete(held)
    }
    const ticket = randomBytes(16).toString('hex')
    this.#open.set(ticket, { value, issued: now })
    return ticket
  }

  /** The value of a code, which can still be redeemed afterwards. Null if the code is not valid. */
  valueOf(ticket: string, now: number): string | null {
    const held = this.#open.get(ticket)
    return held && now - held.issued <= LIFE ? held.value : null
  }

  redeem(ticket: string, now: number): string | null {
    const value = this.valueOf(ticket, now)
    this.#open.delete(ticket)
    return value
  }
}
