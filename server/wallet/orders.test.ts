import { AwardKind } from '@contract/codes'
import { beforeEach, expect, test } from 'vitest'
import type { Account } from '../account'
import { deleteLeft } from '../settings/deletion'
import { DAY, MINUTE, dateText } from '../time'
import { World } from '../world'
import { ALIPAY, WECHAT, wallet } from './handlers'
import { coinProduct, firstPacks, packages, packProduct } from './packages'

const START = Date.UTC(2024, 4, 1)
const [small, large] = packages.map(coinProduct) as [
  ReturnType<typeof coinProduct>,
  ReturnType<typeof coinProduct>,
]

let now: number
let world: World
let user: Account

beforeEach(() => {
  now = START
  world = new World(() => now)
  user = world.addAccount({ coin: 0 })
})

test('an order is delivered once, and only the latest order of a user can be paid', () => {
  const { orders } = world
  const first = orders.place(user, small, WECHAT)
  expect(orders.place(user, small, WECHAT), 'the same order again, after a lost reply').toBe(first)
  const other = orders.place(user, large, WECHAT)
  orders.pay(first)
  expect([first.state, user.coin]).toEqual(['closed', 0])
  orders.pay(other)
  orders.pay(other)
  orders.close(other)
  expect([other.state, user.coin]).toEqual(['paid', 125])
  expect(world.ledger.rowsOf(user.id, 'coin')).toMatchObject([{ amount: 125, tip: '充值[¥12]' }])

  const late = orders.place(user, large, ALIPAY)
  expect(late, 'a second purchase is a new order').not.toBe(other)
  now += 15 * MINUTE
  orders.pay(late)
  expect([orders.find(late.token)!.state, user.coin], 'the order has expired').toEqual(['closed', 125])

  const last = orders.place(user, large, ALIPAY)
  user.leaves_at = now
  deleteLeft(world)
  orders.pay(last)
  expect(last.state, 'the buyer has deleted the account').toBe('closed')
})

test('a pack for the first recharge delivers all that it lists, and can be bought only once', () => {
  const { orders, knapsack, wardrobe } = world
  const pack = firstPacks.at(-1)!
  const idOf = (type: number) => pack.item.find((award) => award.type === type)!.id
  const buy = () =>
    wallet.rechargeFirstBuy!({ world, me: user, address: '' }, { id: 1, type: WECHAT, last_id: null })
  user.free_call_video_num = 1
  orders.pay(orders.place(user, { key: 'vp', name: 'VIP', price: 30, deliver() {} }, WECHAT))
  expect(buy, 'buying VIP does not count as a recharge').not.toThrow()
  orders.pay(orders.place(user, packProduct(pack), WECHAT))
  expect([user.coin, user.free_call_video_num]).toEqual([480, 4])
  expect(knapsack.lotsOf(user.id, now)).toMatchObject([{ gift: idOf(AwardKind.GIFT), num: 1 }])
  const [frame] = wardrobe.of(user.id, now)
  expect([frame!.item, dateText(frame!.until)]).toEqual([idOf(AwardKind.ITEM), dateText(now + 30 * DAY)])
  expect(buy).toThrow('首充礼包仅限首次充值购买')
})
