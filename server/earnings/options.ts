import type { ExchangeItem } from '@contract/records/earnings'

export const CASH = 1
export const COINS = 2
const QUICK = 1

/** The fee for a withdrawal, in percent of its points. */
export const FEE = 6

/** Ten points are one yuan. */
const cash = (id: number, num: number, is_quick = 0): ExchangeItem => ({
  id,
  score: num * 10,
  num,
  type: CASH,
  is_quick,
})

/** A point is worth as much as a coin. */
const coins = (id: number, num: number): ExchangeItem => ({ id, score: num, num, type: COINS, is_quick: 0 })

/** What points can be turned into. */
export const options = [
  cash(1, 10, QUICK),
  cash(2, 50),
  cash(3, 100),
  cash(4, 200),
  cash(5, 500),
  cash(6, 1000),
  coins(11, 50),
  coins(12, 100),
  coins(13, 500),
  coins(14, 1000),
  coins(15, 2000),
  coins(16, 5000),
]

/** The fee in points. The app calculates it in the same steps, so that both get exactly the same number. */
export const feeOf = ({ type, score }: ExchangeItem) => (type === CASH ? score * (FEE / 100) : 0)
