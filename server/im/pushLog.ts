const KEPT = 2000

/** Numbers the pushes to one user, and keeps the newest for a window that reconnects. */
export class PushLog {
  last = 0
  /** The number of the last push that was sent to a window. */
  delivered = 0
  /** The pushes as JSON texts. The newest one has the number `last`. */
  #texts: string[] = []

  add(write: (number: number) => string): string {
    const text = write(++this.last)
    this.#texts.push(text)
    if (this.#texts.length > 2 * KEPT) this.#texts = this.#texts.slice(-KEPT)
    return text
  }

  /** The pushes after this number, or null if these are no longer kept. */
  since(number: number): string[] | null {
    const missed = this.last - number
    if (missed < 0 || missed > this.#texts.length) return null
    return missed === 0 ? [] : this.#texts.slice(-missed)
  }
}
