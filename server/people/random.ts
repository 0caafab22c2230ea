/**
 * A number from 0 up to 1 that looks random, but is always the same for the same seed and purpose. Each use has another
 * `purpose`, so that its numbers do not depend on those of other uses.
 */
export function chance(seed: number, purpose: number): number {
  let h = Math.imul(seed + 1, 0x9e3779b1) + Math.imul(purpose + 1, 0x7feb352d)
  h = Math.imul(h ^ (h >>> 16), 0x85ebca6b)
  h = Math.imul(h ^ (h >>> 13), 0xc2b2ae35)
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296
}

export function pick<T>(list: readonly T[], seed: number, purpose: number): T {
  return list[Math.floor(chance(seed, purpose) * list.length)]!
}

/**
 * Picks an entry of the list, so that neighbouring seeds, and the scenes of one seed, get different ones.
 * `step` and the length of the list must share no factor.
 */
export function rotate<T>(list: readonly T[], seed: number, step: number, scene = 0): T {
  return list[((seed + scene) * step + Math.floor(seed / list.length)) % list.length]!
}

/** A random entry of a list, which must not be empty. */
export const oneOf = <T>(list: readonly T[], random: () => number = Math.random): T =>
  list[Math.floor(random() * list.length)]!

/** `count` different entries of a list in random order, or all if there are fewer. */
export const sample = <T>(list: readonly T[], count: number): T[] =>
  list
    .map((one) => ({ one, place: Math.random() }))
    .sort((a, b) => a.place - b.place)
    .slice(0, count)
    .map(({ one }) => one)
