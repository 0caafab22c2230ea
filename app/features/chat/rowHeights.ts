/** Stands for the height of a row that was never drawn. */
export const GUESS = 76

interface Row {
  msg_id: string
}

/** A row by its place in the list, and how much lies below it. */
export interface RowPlace {
  index: number
  below: number
}

/**
 * Rows of different heights, found by their distance from the end of their list. Lengths are px of the screen. A search
 * goes upwards from a known place; without one it begins at the end.
 */
export class RowHeights {
  readonly #heights = new Map<string, number>()

  set(msgId: string, height: number): void {
    this.#heights.set(msgId, height)
  }

  /** The row that stands at a distance from the end. */
  at(rows: Row[], distance: number, from = end(rows)): RowPlace {
    let { index, below } = from
    for (; index > 0; index--) {
      const height = this.#of(rows[index]!)
      if (below + height > distance) break
      below += height
    }
    return { index, below }
  }

  /** How much lies below a row; null when it was not found. */
  below(rows: Row[], msgId: string, from = end(rows)): number | null {
    let { index, below } = from
    for (; index >= 0; index--) {
      if (rows[index]!.msg_id === msgId) return below
      below += this.#of(rows[index]!)
    }
    return null
  }

  #of({ msg_id }: Row): number {
    return this.#heights.get(msg_id) ?? GUESS
  }
}

const end = (rows: Row[]): RowPlace => ({ index: rows.length - 1, below: 0 })
