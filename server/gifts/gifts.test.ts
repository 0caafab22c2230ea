import { OFF, ON, RefusalCode } from '@contract/codes'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { type RunningServer, startServer } from '../start'
import { couple, codeOf, type TestClient } from '../testClient'
import { EXPENSE, INCOME } from '../wallet/handlers'
import { BLIND_BOX, draw, gifts, prizesOf } from './catalogue'

let server: RunningServer
let man: TestClient
let woman: TestClient
const accountOf = ({ id }: TestClient) => server.world.accounts.get(id)!

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 12 })
  ;[man, woman] = await couple(server)
  accountOf(man).coin = 100
})
afterEach(() => server.close())

const ROSE = 5
const LUCKY_BOX = 101
const LETTER = 10

test('a gift is paid and delivered in one step, and a refused gift costs nothing', async () => {
  const give = (id: number, num: number) => man.call('giftGive', { id, num, to_user_id: woman.id })
  const { account, message } = await give(ROSE, 3)
  expect(account.coin).toBe(70)
  expect(message).toMatchObject({ coin: 30, score: 15, attr: { name: '玫瑰', num: 3, price: 30 } })
  expect(accountOf(woman)).toMatchObject({ score: 15, charm: 30 })
  expect(server.world.gifts.receivedBy(woman.id).get(ROSE)).toBe(3)
  const records = async (type: number) =>
    (await man.call('coinRecord', { last_id: 0, type })).list.map(({ change_num }) => change_num)
  expect([await records(INCOME), await records(EXPENSE)], 'his income and expenses').toEqual([[100], [-30]])
  expect(server.world.intimacy.of(man.id, woman.id)).toBe(0)
  expect(server.world.guards.valueOf(man.id, woman.id)).toBe(30)

  const refused: [string, number, number, number][] = [
    ['more than he can pay', ROSE, 8, RefusalCode.NOT_ENOUGH_COINS],
    ['no piece', ROSE, 0, 400],
    ['a negative number', ROSE, -5, 400],
    ['half a piece', ROSE, 0.5, 400],
    ['too many at once', ROSE, 1315, 400],
    ['a gift for closer friends', LETTER, 1, 403],
    ['a blind box as an ordinary gift', LUCKY_BOX, 1, 404],
    ['an unknown gift', 999, 1, 404],
  ]
  for (const [name, id, num, code] of refused) expect(await codeOf(give(id, num)), name).toBe(code)
  accountOf(woman).leaves_at = Infinity
  expect(await codeOf(give(ROSE, 1)), 'she is deleting her account').toBe(404)
  accountOf(woman).leaves_at = 0
  await woman.call('black', { to_user_id: man.id, type: ON })
  expect(await codeOf(give(ROSE, 1)), 'she has blocked him').not.toBe(200)
  expect(accountOf(man).coin).toBe(70)
})

test('a gift that the sender already owns is used up and costs no coins', async () => {
  server.world.knapsack.add(man.id, ROSE, 2, server.world.now())
  const use = (num: number) => man.call('knapsackUseGift', { id: ROSE, num, to_user_id: woman.id })
  expect(await codeOf(use(3))).toBe(400)
  expect((await use(2)).message.attr).toMatchObject({ price: 0, is_kn: 1 })
  expect(await codeOf(use(1))).toBe(400)
  expect([accountOf(man).coin, accountOf(woman).score]).toEqual([100, 10])
  expect((await man.call('knapsackOwnGift')).list).toEqual([])
})

test('the sender of a blind box pays for the box, not for the gift in it, and lucky draws are listed', async () => {
  const { message } = await man.call('giveBlindBox', { id: LUCKY_BOX, to_user_id: woman.id })
  expect(message.attr).toMatchObject({ box_name: '幸运盲盒', price: 20, num: 1 })
  expect(accountOf(man)).toMatchObject({ coin: 80, wealth: 20 })
  expect(server.world.intimacy.of(man.id, woman.id)).toBe(10)
  expect(accountOf(woman).charm).toBe(gifts.find(({ name }) => name === message.attr.name)!.price)
  const listed = async () => (await man.call('blindBoxRank', { id: LUCKY_BOX, page: 1 })).list
  const list = await listed()
  expect(list.length).toBeGreaterThan(3)
  expect(list.every(({ coin, gift_coin }) => gift_coin > coin)).toBe(true)
  const { to_user_id: shy } = list[0]!
  server.world.accounts.get(shy!)!.open_recv_gift_show = OFF
  expect(
    (await listed()).some(({ to_user_id }) => to_user_id === shy),
    'she hides her gifts',
  ).toBe(false)
})

test('the chances of each blind box add up to 1000, and every prize can be drawn', () => {
  for (const { id } of gifts.filter(({ gift_type }) => gift_type === BLIND_BOX)) {
    const prizes = prizesOf(id)
    expect(prizes.reduce((sum, { rate }) => sum + Number(rate), 0)).toBe(1000)
    const drawn = new Set(Array.from({ length: 1000 }, (_, chance) => draw(id, chance / 1000).id))
    expect(drawn).toEqual(new Set(prizes.map(({ gift_id }) => gift_id)))
  }
})
