import { beforeEach, expect, test } from 'vitest'
import type { Account } from '../account'
import { World } from '../world'
import { earnings } from './handlers'
import { chancesFor } from './poolRules'

const at = (day: number, hour: number, millisecond = 0) =>
  new Date(2024, 4, day, hour, 0, 0, millisecond).getTime()
const SUNDAY = at(5, 20)
const OPENS = at(6, 12)
const CLOSES = at(9, 12)

let now: number
let world: World
let man: Account
let woman: Account

beforeEach(() => {
  now = SUNDAY
  world = new World(() => now)
  man = world.addAccount({ coin: 3000, phone: '13800000001', sex: 2, new_flg: false })
  woman = world.addAccount({ phone: '13800000002', sex: 3, new_flg: false })
  world.ledger.change(man, { coin: -1000, purpose: 'gift' }, 'gift')
  world.ledger.change(man, { coin: -900 }, 'no gift')
  world.ledger.change(woman, { score: 200, purpose: 'gift' }, 'gift')
})

test('the pools hold a part of what the week has moved', () => {
  expect(world.pool.stateFor(man)).toMatchObject({ num: 10_050, can_carve_up: 0 })
  expect(world.pool.stateFor(woman).num).toBe(5010)
  now = at(6, 0)
  expect(world.pool.stateFor(man)).toMatchObject({ num: 10_000, last_num: 10_050, carve_up_num: 1 })
})

test.each([
  [OPENS - 1, '金库还没有开启'],
  [OPENS, null],
  [CLOSES - 1, null],
  [CLOSES, '本周金库已关闭'],
])('at %i whoever wants his share hears: %s', (time, refusal) => {
  now = time
  const carve = () => world.pool.carve(man)
  if (refusal) expect(carve).toThrow(refusal)
  else expect(carve()).toBeGreaterThan(0)
})

test('a chance is taken once, and the pool never pays more than it holds', () => {
  const crowd = Array.from({ length: 200 }, (_, index) =>
    world.addAccount({ coin: 500, phone: `139${index}`, sex: 2, new_flg: false }),
  )
  for (const user of crowd) world.ledger.change(user, { coin: -500, purpose: 'video' }, 'call')
  now = OPENS
  const before = world.pool.stateFor(man)
  const shares = crowd.map((user) => world.pool.carve(user))
  expect(shares.reduce((sum, share) => sum + share, 0)).toBe(before.last_num)
  expect(shares.at(-1)).toBe(0)
  expect(() => world.pool.carve(crowd[0]!)).toThrow('本周没有瓜分次数了')
  expect(world.pool.stateFor(crowd[0]!)).toMatchObject({ can_carve_up: 2, carve_up_num: 0 })
  const hers = earnings.carveCoinPool({ world, me: woman, address: '' })
  expect([hers.award_coin, hers.award_score > 0], 'her pool is another one').toEqual([0, true])
})

test.each([
  ['coin', { volume: 499, recharge: 99, invited: 2 }, 0],
  ['coin', { volume: 2000, recharge: 500, invited: 3 }, 6],
  ['score', { volume: 200, recharge: 100, invited: 99 }, 2],
] as const)('in the pool of %ss %o brings %i', (unit, standing, chances) => {
  expect(chancesFor(unit, standing)).toBe(chances)
})

test('opened by a developer, the pool is open in the same second', () => {
  now += 999
  world.pool.open()
  const { open_carve_up, close_carve_up, carve_up_num } = world.pool.stateFor(man)
  expect(open_carve_up * 1000).toBe(SUNDAY)
  expect(close_carve_up * 1000).toBeGreaterThan(now)
  expect(carve_up_num).toBe(1)
})

test('what was paid in the week brings chances, too', () => {
  const { orders, pool } = world
  orders.pay(orders.place(man, { key: 'coins', name: '', price: 100, deliver() {} }, 1))
  now = OPENS
  expect(pool.stateFor(man).carve_up_num).toBe(2)
})
