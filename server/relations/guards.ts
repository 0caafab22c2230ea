interface Bond {
  /** 1℃ for each coin that the guard has spent on the guarded user. */
  value: number
  /** When the value last reached `GUARD_LIMIT`; 0 if never. */
  since: number
}

/** The value in ℃ with which a user becomes a guard. */
export const GUARD_LIMIT = 100

type Row = [person: number, bond: Bond]

const highestFirst = ([, a]: Row, [, b]: Row) => b.value - a.value || a.since - b.since

/**
 * The guards of each user: people who have spent many coins on this user. The angel is the guard with the highest
 * value.
 */
export class Guards {
  /** Guarded user -> user who has spent coins on them -> bond. */
  readonly #bonds = new Map<number, Map<number, Bond>>()

  /** `onGuard` runs for each new guard. */
  constructor(
    private readonly now: () => number,
    private readonly onGuard: (guard: number, guarded: number) => void = () => {},
  ) {}

  /** Counts coins that the guard has spent on the guarded user. `coins` is negative if they were given back. */
  add(guard: number, guarded: number, coins: number): void {
    const bonds = this.#bondsOf(guarded)
    const before = bonds.get(guard)?.value ?? 0
    const value = Math.max(0, before + coins)
    const isNew = before < GUARD_LIMIT && value >= GUARD_LIMIT
    bonds.set(guard, { value, since: isNew ? this.now() : (bonds.get(guard)?.since ?? 0) })
    if (isNew) this.onGuard(guard, guarded)
  }

  /** For seeded people: adds a guard without informing anybody. */
  remember(guard: number, guarded: number, bond: Bond): void {
    this.#bondsOf(guarded).set(guard, bond)
  }

  /** Deletes all bonds from and to a user. */
  forget(id: number): void {
    this.#bonds.delete(id)
    for (const bonds of this.#bonds.values()) bonds.delete(id)
  }

  valueOf(guard: number, guarded: number): number {
    return this.#bonds.get(guarded)?.get(guard)?.value ?? 0
  }

  /** The guards of a user, the angel first. */
  of(guarded: number): Row[] {
    return [...(this.#bonds.get(guarded) ?? [])]
      .filter(([, { value }]) => value >= GUARD_LIMIT)
      .sort(highestFirst)
  }

  /** The users whom this user guards. */
  by(guard: number): Row[] {
    return [...this.#bonds]
      .map(([guarded, bonds]) => [guarded, bonds.get(guard)] as const)
      .filter((row): row is Row => (row[1]?.value ?? 0) >= GUARD_LIMIT)
      .sort(highestFirst)
  }

  /** Whether each is the other's angel. Such pairs write and call for free. */
  areAngels(one: number, other: number): boolean {
    return this.of(one)[0]?.[0] === other && this.of(other)[0]?.[0] === one
  }

  #bondsOf(guarded: number): Map<number, Bond> {
    let bonds = this.#bonds.get(guarded)
    if (!bonds) this.#bonds.set(guarded, (bonds = new Map()))
    return bonds
  }
}
