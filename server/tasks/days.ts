import { DAY } from '../time'

/**
 * Numbers the days for tasks and sign-ins, from 1970 on. Developers can go on to the next day without changing the
 * clock, since requests are signed with the time.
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
