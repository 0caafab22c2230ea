interface Bond {
  /** 1℃ for each coin that the guard has spent on the other. */
  value: number
  /** When it first was enough to guard. */
  since: number
}

/** From so many ℃ on somebody is a guard. */
export const GUARD_LIMIT = 100

type Row = [person: number, bond: Bond]

const highestFirst = ([, a]: Row, [, b]: Row) => b.value - a.value || a.since - b.since

/** Who guards whom. The first of somebody's guards is the angel. */
export class Guards {
  /** Guarded person -> whoever has spent coins on him. */
  readonly #bonds = new Map<number, Map<number, Bond>>()

  /** `onGuard` hears of every new guard. */
  constructor(
    private readonly now: () => number,
    private readonly onGuard: (guard: number, guarded: number) => void = () => {},
  ) {}

  /** Coins were spent on somebody, or given back. */
  add(guard: number, guarded: number, coins: number): void {
    const bonds = this.#bondsOf(guarded)
    const before = bonds.get(guard)?.value ?? 0
    const value = Math.max(0, before + coins)
    const isNew = before < GUARD_LIMIT && value >= GUARD_LIMIT
    bonds.set(guard, { value, since: isNew ? this.now() : (bonds.get(guard)?.since ?? 0) })
    if (isNew) this.onGuard(guard, guarded)
  }

  /** Somebody has been a guard for a while. */
  remember(guard: number, guarded: number, bond: Bond): void {
    this.#bondsOf(guarded).set(guard, bond)
  }

  /** Somebody guards nobody any more, and is guarded by nobody. */
  forget(id: number): void {
    this.#bonds.delete(id)
    for (const bonds of this.#bonds.values()) bonds.delete(id)
  }

  valueOf(guard: number, guarded: number): number {
    return this.#bonds.get(guarded)?.get(guard)?.value ?? 0
  }

  /** The guards of somebody, the angel first. */
  of(guarded: number): Row[] {
    return [...(this.#bonds.get(guarded) ?? [])]
      .filter(([, { value }]) => value >= GUARD_LIMIT)
      .sort(highestFirst)
  }

  /** Whom somebody guards. */
  by(guard: number): Row[] {
    return [...this.#bonds]
      .map(([guarded, bonds]) => [guarded, bonds.get(guard)] as const)
      .filter((row): row is Row => (row[1]?.value ?? 0) >= GUARD_LIMIT)
      .sort(highestFirst)
  }

  /** Each is the other's angel: they write and call for free. */
  areAngels(one: number, other: number): boolean {
    return this.of(one)[0]?.[0] === other && this.of(other)[0]?.[0] === one
  }

  #bondsOf(guarded: number): Map<number, Bond> {
    let bonds = this.#bonds.get(guarded)
    if (!bonds) this.#bonds.set(guarded, (bonds = new Map()))
    return bonds
  }
}
