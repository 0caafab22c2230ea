import { DAY } from '../time'

/**
 * The days for tasks and sign-ins, each as its number since 1970. Developers can go on to the next day. That does not
 * change the clock, since requests are signed with the time.
 */
export class Days {
  #moved = 0

  constructor(private readonly now: () => number) {}

  get today(): number {
    const date = new Date(this.now())
    return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY + this.#moved
  }

  /** The Monday of this week. */
  get monday(): number {
    return this.today - ((this.today + 3) % 7)
  }

  moveOn(): void {
    this.#moved++
  }
}
