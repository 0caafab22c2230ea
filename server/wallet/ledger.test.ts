import { expect, test } from 'vitest'
import { newAccount } from '../account'
import { Knapsack } from '../gifts/knapsack'
import { DAY } from '../time'
import { Ledger } from './ledger'

test('each change of a balance adds a row, a call only one, and no balance falls below zero', () => {
  const ledger = new Ledger(() => 0)
  const user = newAccount(1, 0, { coin: 10 })
  const call = {}
  expect(ledger.change(user, { coin: -11, score: 5 }, 'too much')).toBe(false)
  expect([user.coin, user.score, ledger.rowsOf(1, 'coin')]).toEqual([10, 0, []])
  expect(ledger.change(user, { coin: -4 }, 'call', call)).toBe(true)
  ledger.change(user, { coin: 5, score: 2 }, 'award')
  ledger.change(user, { coin: -4 }, 'call', call)
  expect([user.coin, user.score, user.total_score]).toEqual([7, 2, 2])
  expect(ledger.rowsOf(1, 'coin').map(({ amount, tip }) => [amount, tip])).toEqual([
    [5, 'award'],
    [-8, 'call'],
  ])
})

test('the gifts that a user owns are used oldest first, and expire', () => {
  const knapsack = new Knapsack()
  knapsack.add(1, 7, 3, 0)
  knapsack.add(1, 7, 4, DAY)
  expect(knapsack.take(1, 7, 8, DAY)).toBe(false)
  expect(knapsack.take(1, 7, 5, DAY)).toBe(true)
  expect(knapsack.lotsOf(1, DAY).map(({ num }) => num)).toEqual([2])
  expect(knapsack.take(1, 7, 1, 40 * DAY)).toBe(false)
})
