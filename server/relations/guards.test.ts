import { expect, test } from 'vitest'
import { Guards } from './guards'

const [ANNA, BEN, CARL] = [1, 2, 3]

test('whoever has spent a hundred coins guards, and the first of the guards is the angel', () => {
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

  expect(guards.areAngels(ANNA, BEN), 'one way').toBe(false)
  guards.add(ANNA, BEN, 100)
  expect(guards.areAngels(ANNA, BEN)).toBe(true)
  guards.add(CARL, ANNA, 100)
  expect(guards.areAngels(ANNA, BEN), 'no longer the first').toBe(false)

  guards.add(CARL, ANNA, -150)
  expect(ranking(), 'coins given back').toEqual([[BEN, 150, 5]])
  expect(told).toEqual(['2 guards 1', '3 guards 1', '1 guards 2'])
})
