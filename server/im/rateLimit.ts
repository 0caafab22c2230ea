/** Lets each user do something so many times within a while. */
export class RateLimit {
  readonly #times = new Map<number, number[]>()

  constructor(
    private readonly most: number,
    private readonly within: number,
  ) {}

  /** Counts one more time, unless that is too much. */
  allows(userId: number, now: number): boolean {
    const recent = (this.#times.get(userId) ?? []).filter((time) => now - time < this.within)
    const isAllowed = recent.length < this.most
    this.#times.set(userId, isAllowed ? [...recent, now] : recent)
    return isAllowed
  }
}
