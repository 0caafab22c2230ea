import { expect, test } from 'vitest'
import { Guards } from './guards'

const [ANNA, BEN, CARL] = [1, 2, 3]

test('a user who spends 100 coins on another becomes a guard, and the top guard is the angel', () => {
  let now = 0
  const told: string[] = []
  const guards = new Guards(
    () => now,
    (guard, guarded) => told.push(`${guard} guards ${guarded}`),
  )
  const ranking = () => guards.of(ANNA).map(([id, { value, since }]) => [id, value, since])

  guards.add(BEN, ANNA, 99)
  expect(ranking()).toEqual([])
  now = 5
  guards.add(BEN, ANNA, 1)
  now = 7
  guards.add(CARL, ANNA, 100)
  guards.add(BEN, ANNA, 50)
  expect(ranking()).toEqual([
    [BEN, 150, 5],
    [CARL, 100, 7],
  ])
  expect(guards.by(CARL).map(([id]) => id)).toEqual([ANNA])

  expect(guards.areAngels(ANNA, BEN), 'only one of them is the top guard of the other').toBe(false)
  guards.add(ANNA, BEN, 100)
  expect(guards.areAngels(ANNA, BEN)).toBe(true)
  guards.add(CARL, ANNA, 100)
  expect(guards.areAngels(ANNA, BEN), 'Ben is no longer the top guard').toBe(false)

  guards.add(CARL, ANNA, -150)
  expect(ranking(), 'after coins were given back').toEqual([[BEN, 150, 5]])
  expect(told).toEqual(['2 guards 1', '3 guards 1', '1 guards 2'])
})
