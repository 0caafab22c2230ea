const KEPT = 2000

/** The numbered pushes of one user, of which the newest are kept for a window that was away. */
export class PushLog {
  last = 0
  /** The last one that went out to a window. */
  delivered = 0
  /** Written texts; the newest one has the number `last`. */
  #texts: string[] = []

  add(write: (number: number) => string): string {
    const text = write(++this.last)
    this.#texts.push(text)
    if (this.#texts.length > 2 * KEPT) this.#texts = this.#texts.slice(-KEPT)
    return text
  }

  /** What came after this number, or null when that is no longer known. */
  since(number: number): string[] | null {
    const missed = this.last - number
    if (missed < 0 || missed > this.#texts.length) return null
    return missed === 0 ? [] : this.#texts.slice(-missed)
  }
}
