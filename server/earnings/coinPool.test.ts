import { FEMALE, MALE } from '@contract/codes'
import { beforeEach, expect, test } from 'vitest'
import type { Account } from '../account'
import { WECHAT } from '../wallet/handlers'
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
  man = world.addAccount({ coin: 3000, phone: '13800000001', sex: MALE, new_flg: false })
  woman = world.addAccount({ phone: '13800000002', sex: FEMALE, new_flg: false })
  world.ledger.change(man, { coin: -1000, purpose: 'gift' }, 'gift')
  world.ledger.change(man, { coin: -900 }, 'no gift')
  world.ledger.change(woman, { score: 200, purpose: 'gift' }, 'gift')
})

test('the weekly pools grow with the coins spent on gifts and the points earned by them', () => {
  expect(world.pool.stateFor(man)).toMatchObject({ num: 10_050, can_carve_up: 0 })
  expect(world.pool.stateFor(woman).num).toBe(5010)
  now = at(6, 0)
  expect(world.pool.stateFor(man)).toMatchObject({ num: 10_000, last_num: 10_050, carve_up_num: 1 })
})

test('points for answered messages count towards a share, although they do not feed the pool', () => {
  world.ledger.change(woman, { score: 800, purpose: 'message' }, 'message')
  const { num, rule_desc } = world.pool.stateFor(woman)
  expect([num, rule_desc[8]]).toEqual([5010, '1000'])
})

test.each([
  ['refused before the pool opens', OPENS - 1, '金库还没有开启'],
  ['paid when the pool opens', OPENS, null],
  ['paid until the pool closes', CLOSES - 1, null],
  ['refused when the pool has closed', CLOSES, '本周金库已关闭'],
])('a share is %s', (_, time, refusal) => {
  now = time
  const carve = () => world.pool.carve(man)
  if (refusal) expect(carve).toThrow(refusal)
  else expect(carve()).toBeGreaterThan(0)
})

test('a user can take each share only once, and the pool never pays more than it holds', () => {
  const crowd = Array.from({ length: 200 }, (_, index) =>
    world.addAccount({ coin: 500, phone: `139${index}`, sex: MALE, new_flg: false }),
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
  expect([hers.award_coin, hers.award_score > 0], 'a woman gets points from another pool').toEqual([0, true])
})

test.each([
  ['coin', { volume: 499, recharge: 99, invited: 2 }, 0],
  ['coin', { volume: 2000, recharge: 500, invited: 3 }, 6],
  ['score', { volume: 200, recharge: 100, invited: 99 }, 2],
] as const)('in the %s pool, %o gives %i shares', (unit, standing, chances) => {
  expect(chancesFor(unit, standing)).toBe(chances)
})

test('a pool that a developer opens is open immediately', () => {
  now += 999
  world.pool.open()
  const { open_carve_up, close_carve_up, carve_up_num } = world.pool.stateFor(man)
  expect(open_carve_up * 1000).toBe(SUNDAY)
  expect(close_carve_up * 1000).toBeGreaterThan(now)
  expect(carve_up_num).toBe(1)
})

test('a recharge during the week gives another share', () => {
  const { orders, pool } = world
  orders.pay(orders.place(man, { key: 'coins', name: '', price: 100, deliver() {} }, WECHAT))
  now = OPENS
  expect(pool.stateFor(man).carve_up_num).toBe(2)
})
