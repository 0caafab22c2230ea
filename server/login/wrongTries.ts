import { DAY, MINUTE } from '../time'

const PAUSE = 5 * MINUTE
const LONGEST_PAUSE = 60 * MINUTE

interface Held {
  /** The times of the wrong tries that count for the next pause. */
  times: number[]
  pauses: number
  /** Until then, no try is accepted. */
  until: number
}

/** Counts wrong codes and passwords. After `most` of them, no further try is accepted for at least five minutes. */
export class WrongTries {
  /** In the order of the last wrong tries. */
  readonly #held = new Map<string, Held>()

  /** With `grows`, each pause is twice as long as the last, up to an hour, until a try is right or a day passes. */
  constructor(
    private readonly most: number,
    private readonly grows = false,
  ) {}

  /** Milliseconds until a try is accepted again; 0 if there is no pause. */
  pauseOf(key: string, now: number): number {
    return Math.max(0, (this.#held.get(key)?.until ?? 0) - now)
  }

  add(key: string, now: number): void {
    this.#forgetOld(now)
    const { times, pauses } = this.#held.get(key) ?? { times: [], pauses: 0 }
    // If `grows` is set, old tries count, too: it does not help to guess slowly.
    const counted = [...times.filter((time) => this.grows || now - time < PAUSE), now]
    const pause = this.grows ? Math.min(PAUSE * 2 ** pauses, LONGEST_PAUSE) : PAUSE
    this.#held.delete(key)
    this.#held.set(
      key,
      counted.length < this.most
        ? { times: counted, pauses, until: now }
        : { times: [], pauses: pauses + 1, until: now + pause },
    )
  }

  clear(key: string): void {
    this.#held.delete(key)
  }

  #forgetOld(now: number): void {
    for (const [key, { until }] of this.#held) {
      if (now - until < DAY) return
      this.#held.delete(key)
    }
  }
}

/** Says what was wrong too often, and how long to wait. */
export const tooManyTries = (what: string, pause: number) =>
  `${what}错误次数过多，请${Math.ceil(pause / MINUTE)}分钟后再试`
