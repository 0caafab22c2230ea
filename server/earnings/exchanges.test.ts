import { SmsPurpose } from '@contract/codes'
import { beforeEach, expect, test } from 'vitest'
import { type Account, newAccount } from '../account'
import { deleteLeft } from '../settings/deletion'
import { DAY, MINUTE } from '../time'
import { World } from '../world'
import { earnings } from './handlers'
import { refusalOf } from './exchanges'
import { COINS, options } from './options'
import { figuresOf, pointsOf } from './points'

const START = new Date(2024, 4, 1, 12).getTime()
const cash = options.find(({ id }) => id === 2)!
const coins = options.find(({ id }) => id === 13)!
const payee = { account: '13800000001', real_name: '王小美' }
const ready = { score: 530, phone: '13800000001', real_name_auth: 2, real_person_auth: 2 }

test.each([
  ['499 for coins', coins, { score: 499 }, '积分不足'],
  ['500 for coins, nothing proven', coins, { score: 500 }, undefined],
  ['499 for cash', cash, { ...ready, score: 499 }, '积分不足'],
  ['520, the fee is missing', cash, { score: 520 }, '积分不足以支付手续费'],
  ['530, no phone', cash, { score: 530 }, '请先去我的认证中心绑定手机号'],
  ['no person check', cash, { ...ready, real_person_auth: 1 }, '请先完成实名认证和真人认证'],
  ['no name check', cash, { ...ready, real_name_auth: 0 }, '请先完成实名认证和真人认证'],
  ['all there', cash, ready, undefined],
])('%s', (_, option, known, message) => {
  expect(refusalOf(newAccount(1, 0, known), option, payee)?.message).toBe(message)
})

test('without an account on file nothing is paid out', () => {
  expect(refusalOf(newAccount(1, 0, ready), cash)?.message).toBe('请先填写收款账户')
})

let now: number
let world: World
let user: Account

beforeEach(() => {
  now = START
  world = new World(() => now)
  user = world.addAccount({ ...ready, sex: 3, score: 0 })
  world.exchanges.payees.set(user.id, payee)
})

test('nobody changes where the cash goes without the code of the phone', () => {
  const address = ''
  const asked = { mobile: ready.phone, purpose: SmsPurpose.WITHDRAWAL, from: address }
  const { code } = world.smsCodes.send(asked, now)
  const thief = { ...payee, account: 'thief', card_number: '' }
  const send = (code: string) => () =>
    earnings.setWithdrawAccount!({ world, me: user, address }, { ...thief, code })
  expect(send(code === '0000' ? '0001' : '0000')).toThrow('验证码错误')
  expect(world.exchanges.payees.get(user.id)).toBe(payee)
})

const REASON = '资料不符'
const decide = (isApproved: boolean) => world.reviews.decide(world.reviews.open[0]!.id, isApproved, REASON)
/** Of the exchange, and of the entry among the points. */
const states = () => [
  world.exchanges.of(user)[0]!.status,
  pointsOf(world, user).find(({ change_num }) => change_num < 0)!.status,
]

test.each([
  [
    'paid',
    [true, true],
    [
      [3, 1],
      [4, 4],
    ],
    70,
  ],
  ['refused', [false], [[2, 3]], 600],
  [
    'not to be paid',
    [true, false],
    [
      [3, 1],
      [6, 3],
    ],
    600,
  ],
])('a withdrawal that is %s', (_, decisions, expected, left) => {
  world.ledger.change(user, { score: 600 }, 'earned')
  world.exchanges.book(user, cash.id, cash.type)
  expect([user.score, ...states()]).toEqual([70, 1, 1])
  expect(() => world.exchanges.book(user, cash.id, cash.type)).toThrow('积分不足')
  for (const [index, isApproved] of decisions.entries()) {
    decide(isApproved)
    expect(states()).toEqual(expected[index])
  }
  expect([user.score, user.total_score]).toEqual([left, 600])
  expect(world.exchanges.of(user)[0]!.reason).toBe(left === 600 ? REASON : '')
  expect(figuresOf(world, user).today_user_dot, 'a refund is no income').toBe(600)
})

test.each([
  ['paid', [true, true], 4],
  ['refused, and the points are forfeited', [false], 2],
  ['not to be paid, and the points are forfeited', [true, false], 6],
])('a withdrawal of somebody who has left meanwhile is %s', (_, decisions, status) => {
  world.ledger.change(user, { score: 600 }, 'earned')
  world.exchanges.book(user, cash.id, cash.type)
  user.leaves_at = now
  deleteLeft(world)
  for (const isApproved of decisions) decide(isApproved)
  expect([world.exchanges.of(user)[0]!.status, user.score]).toEqual([status, 0])
})

test('points for coins move at once, and an option is what its type says', () => {
  world.ledger.change(user, { score: 600 }, 'earned')
  expect(() => world.exchanges.book(user, cash.id, COINS)).toThrow('该兑换项已下架')
  world.exchanges.book(user, coins.id, COINS)
  expect([user.score, user.coin, ...states()]).toEqual([100, 600, 4, 4])
})

test('points for unanswered messages are on their way, then invalid', () => {
  const payer = world.addAccount({ nickname: '阿泽' })
  const { rewards } = world.sending
  const shown = () => pointsOf(world, user).map(({ change_num, status }) => [change_num, status])
  rewards.add({ payer, earner: user, coin: 2, points: 1 }, now)
  expect([figuresOf(world, user).in_transit, shown()]).toEqual([1, [[1, 1]]])
  rewards.answered(user, payer, now + MINUTE)
  expect([figuresOf(world, user).in_transit, shown()]).toEqual([0, [[1, 2]]])

  rewards.add({ payer, earner: user, coin: 4, points: 2 }, now)
  now += DAY + MINUTE
  for (let round = 0; round < 2; round++) {
    expect(figuresOf(world, user)).toMatchObject({ in_transit: 0, on_avail_dot: 2, yesterday_user_dot: 1 })
    expect(shown()).toEqual([
      [2, 3],
      [1, 2],
    ])
    rewards.giveBack(now)
  }
})
