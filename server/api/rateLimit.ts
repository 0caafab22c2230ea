import { Refusal } from './refusal'
import { SECOND } from '../time'

/**
 * Lets each user do something `most` times within `within` milliseconds. The defaults suit messages: nobody writes
 * faster by hand.
 */
export class RateLimit {
  readonly #times = new Map<number, number[]>()

  constructor(
    private readonly most = 20,
    private readonly within = 10 * SECOND,
  ) {}

  /** Like `allows`, but fails instead of returning false. */
  check(userId: number, now: number): void {
    if (!this.allows(userId, now)) throw new Refusal(429, '太频繁了，休息一下吧')
  }

  /** Whether the user may act again now. If so, the action is counted. */
  allows(userId: number, now: number): boolean {
    const recent = (this.#times.get(userId) ?? []).filter((time) => now - time < this.within)
    const isAllowed = recent.length < this.most
    this.#times.set(userId, isAllowed ? [...recent, now] : recent)
    return isAllowed
  }
}
