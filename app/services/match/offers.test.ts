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
  ['both are there at first', 0, [2, 1]],
  ['both are there until the time of the first is over', 10_999, [2, 1]],
  ['then only the second is there', LIFE, [2]],
  ['five seconds later the second is gone, too', LIFE + 5000, []],
])('two offers stay for eleven seconds each: %s', (_, time, expected) => {
  offers.add({ to_user_id: 1 })
  vi.advanceTimersByTime(5000)
  offers.add({ to_user_id: 2 })
  vi.advanceTimersByTime(Math.max(0, time - 5000))
  expect(ids()).toEqual(expected)
})

test('old offers disappear when the user returns, even if the timers of the app were asleep', () => {
  offers.add({ to_user_id: 1 })
  vi.setSystemTime(Date.now() + LIFE)
  app.comesBack()
  expect(ids()).toEqual([])
})

test('a repeated offer of the same person is listed once, and its time begins again', () => {
  offers.add({ to_user_id: 1 })
  vi.advanceTimersByTime(10_000)
  offers.add({ to_user_id: 2 })
  offers.add({ to_user_id: 1 })
  vi.advanceTimersByTime(10_000)
  expect(ids()).toEqual([1, 2])
  offers.remove(1)
  expect(ids()).toEqual([2])
})
