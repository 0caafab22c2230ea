import { Refusal } from './refusal'
import { SECOND } from '../time'

/** Lets each user do something so many times within a while: as often as somebody writes in earnest. */
export class RateLimit {
  readonly #times = new Map<number, number[]>()

  constructor(
    private readonly most = 20,
    private readonly within = 10 * SECOND,
  ) {}

  /** Counts one more time. Fails when that is too much. */
  check(userId: number, now: number): void {
    if (!this.allows(userId, now)) throw new Refusal(429, '太频繁了，休息一下吧')
  }

  /** Counts one more time, unless that is too much. */
  allows(userId: number, now: number): boolean {
    const recent = (this.#times.get(userId) ?? []).filter((time) => now - time < this.within)
    const isAllowed = recent.length < this.most
    this.#times.set(userId, isAllowed ? [...recent, now] : recent)
    return isAllowed
  }
}
