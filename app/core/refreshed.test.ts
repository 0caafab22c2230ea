import { expect, test } from 'vitest'
import { Refreshed } from './refreshed'

/** A balance whose answers come when the test says so. */
function balance(coins: number) {
  const answers: ((coins: number) => void)[] = []
  const state = { coins, answers }
  const refreshed = new Refreshed<number>({
    ask: () => new Promise((resolve) => answers.push(resolve)),
    kept: 30_000,
    take: (value) => (state.coins = value),
    held: () => state.coins,
  })
  return { state, refreshed, answer: async (at: number, value: number) => answers[at]!(value) }
}

test('of two answers the newer counts, in whatever order they come', async () => {
  for (const order of [
    [0, 1],
    [1, 0],
  ]) {
    const { state, refreshed, answer } = balance(100)
    refreshed.look()
    refreshed.look()
    refreshed.outdate()
    refreshed.look()
    expect(state.answers.length).toBe(2)
    for (const at of order) await answer(at, [100, 40][at]!)
    await Promise.resolve()
    expect(state.coins).toBe(40)
  }
})

test('what was spent while the answer was on its way is not given back', async () => {
  const { state, refreshed, answer } = balance(100)
  refreshed.look()
  state.coins = 60
  await answer(0, 100)
  await expect.poll(() => state.answers.length).toBe(2)
  expect(state.coins).toBe(60)
  await answer(1, 60)
})

test('a change whose answer got lost is asked for again, and nothing else is', async () => {
  const answers = [new Error('no answer'), 60]
  let coins = 100
  let asked = 0
  const refreshed = new Refreshed<number>({
    ask: async () => {
      const answer = answers[asked++]!
      if (answer instanceof Error) throw answer
      return answer
    },
    kept: 30_000,
    take: (value) => (coins = value),
  })
  refreshed.renew()
  await expect.poll(() => (refreshed.catchUp(), coins)).toBe(60)
  refreshed.outdate()
  refreshed.catchUp()
  expect(asked).toBe(2)
})
