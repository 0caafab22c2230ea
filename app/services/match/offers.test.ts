import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Offers } from './offers'

const app = vi.hoisted(() => ({ comesBack: () => {} }))
vi.mock('@/platform/lifecycle', () => ({
  onLifecycle(listener: (state: string) => void) {
    app.comesBack = () => listener('resumed')
    return () => (app.comesBack = () => {})
  },
}))

const LIFE = 11_000
let offers: Offers<{ to_user_id: number }>
const ids = () => offers.list.map(({ to_user_id }) => to_user_id)

beforeEach(() => {
  vi.useFakeTimers()
  offers = new Offers(LIFE)
})
afterEach(() => void vi.useRealTimers())

test.each([
  ['just come', 0, [2, 1]],
  ['shortly before the first one ends', 10_999, [2, 1]],
  ['at its end', LIFE, [2]],
  ['at the end of the second one', LIFE + 5000, []],
])('offers that have %s', (_, time, expected) => {
  offers.add({ to_user_id: 1 })
  vi.advanceTimersByTime(5000)
  offers.add({ to_user_id: 2 })
  vi.advanceTimersByTime(Math.max(0, time - 5000))
  expect(ids()).toEqual(expected)
})

test('a page that has slept through its timers shows no old offers', () => {
  offers.add({ to_user_id: 1 })
  vi.setSystemTime(Date.now() + LIFE)
  app.comesBack()
  expect(ids()).toEqual([])
})

test('who asks again is there once, and stays for as long as anybody', () => {
  offers.add({ to_user_id: 1 })
  vi.advanceTimersByTime(10_000)
  offers.add({ to_user_id: 2 })
  offers.add({ to_user_id: 1 })
  vi.advanceTimersByTime(10_000)
  expect(ids()).toEqual([1, 2])
  offers.remove(1)
  expect(ids()).toEqual([2])
})
