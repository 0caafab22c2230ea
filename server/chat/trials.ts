import { roomFlg } from '@contract/room'
import { MINUTE } from '../time'

const LIFE = 30 * MINUTE

interface Trial {
  /** The user who started the trial. It is only in this user's list of trials. */
  starter: number
  other: number
  until: number
}

/** Pairs that chat for free for half an hour. */
export class Trials {
  readonly #running = new Map<string, Trial>()

  start(starter: number, other: number, now: number): void {
    this.#running.set(roomFlg(starter, other), { starter, other, until: now + LIFE })
  }

  end(one: number, other: number): void {
    this.#running.delete(roomFlg(one, other))
  }

  isRunning(one: number, other: number, now: number): boolean {
    return (this.#running.get(roomFlg(one, other))?.until ?? 0) >= now
  }

  /** The running trials that this user has started, the newest last. */
  startedBy(user: number, now: number): Trial[] {
    return [...this.#running.values()].filter(({ starter, until }) => starter === user && until >= now)
  }

  /** Removes the trials that are over, and returns them. */
  takeEnded(now: number): Trial[] {
    const ended = [...this.#running.values()].filter(({ until }) => until < now)
    for (const { starter, other } of ended) this.end(starter, other)
    return ended
  }
}
