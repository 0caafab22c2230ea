import { MINUTE } from '../time'

const PAUSE = 5 * MINUTE
const MOST = 5

/** Counts wrong codes and passwords: after a few of them none is accepted for some minutes. */
export class WrongTries {
  readonly #times = new Map<string, number[]>()

  areTooMany(key: string, now: number): boolean {
    return this.#recent(key, now).length >= MOST
  }

  add(key: string, now: number): void {
    this.#times.set(key, [...this.#recent(key, now), now])
  }

  clear(key: string): void {
    this.#times.delete(key)
  }

  #recent(key: string, now: number): number[] {
    return (this.#times.get(key) ?? []).filter((time) => now - time <= PAUSE)
  }
}
