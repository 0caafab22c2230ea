/** Assumed height of a row that was never drawn, in px of the screen. */
export const GUESS = 76

interface Row {
  msg_id: string
}

/** The index of a row, and the height of all rows below it. */
export interface RowPlace {
  index: number
  below: number
}

/**
 * Finds rows of different heights by their distance from the end of the list, in px of the screen. A search goes
 * upwards from the place `from`, or else from the end.
 */
export class RowHeights {
  readonly #heights = new Map<string, number>()

  set(msgId: string, height: number): void {
    this.#heights.set(msgId, height)
  }

  /** The row at this distance from the end. */
  at(rows: Row[], distance: number, from = end(rows)): RowPlace {
    let { index, below } = from
    for (; index > 0; index--) {
      const height = this.#of(rows[index]!)
      if (below + height > distance) break
      below += height
    }
    return { index, below }
  }

  /** The height of all rows below this one; null if it was not found. */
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
