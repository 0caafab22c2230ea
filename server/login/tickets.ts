import { randomBytes } from 'node:crypto'
import { MINUTE } from '../time'

const LIFE = 5 * MINUTE

/** One-time codes that each stand for a value for five minutes. */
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

  /** What it stands for, without using it up. */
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
