import { FEMALE, PASSED, REFUSED, REVIEWING, SmsPurpose } from '@contract/codes'
import { beforeEach, expect, test, vi } from 'vitest'
import { type Account, newAccount } from '../account'
import { deleteLeft } from '../settings/deletion'
import { DAY, MINUTE } from '../time'
import { World } from '../world'
import { earnings } from './handlers'
import { refusalOf, Status } from './exchanges'
import { COINS, options } from './options'
import { EXCHANGED, figuresOf, pointsOf } from './points'

const START = new Date(2024, 4, 1, 12).getTime()
const cash = options.find(({ id }) => id === 2)!
const coins = options.find(({ id }) => id === 13)!
const payee = { account: '13800000001', real_name: '王小美' }
const ready = { score: 530, phone: '13800000001', real_name_auth: PASSED, real_person_auth: PASSED }

test.each([
  ['499 points are too few for 500 coins', coins, { score: 499 }, '积分不足'],
  ['500 points become 500 coins without any checks', coins, { score: 500 }, undefined],
  ['499 points are too few for 50 yuan', cash, { ...ready, score: 499 }, '积分不足'],
  ['520 points do not cover the fee for 50 yuan', cash, { score: 520 }, '积分不足以支付手续费'],
  ['a withdrawal needs a bound phone number', cash, { score: 530 }, '请先去我的认证中心绑定手机号'],
  [
    'a withdrawal needs the person check',
    cash,
    { ...ready, real_person_auth: REVIEWING },
    '请先完成实名认证和真人认证',
  ],
  ['a withdrawal needs the name check', cash, { ...ready, real_name_auth: 0 }, '请先完成实名认证和真人认证'],
  ['530 points, a phone number and both checks are enough for 50 yuan', cash, ready, undefined],
])('%s', (_, option, known, message) => {
  expect(refusalOf(newAccount(1, 0, known), option, payee)?.message).toBe(message)
})

test('a withdrawal needs an account to pay the money to', () => {
  expect(refusalOf(newAccount(1, 0, ready), cash)?.message).toBe('请先填写收款账户')
})

let now: number
let world: World
let user: Account

beforeEach(() => {
  now = START
  world = new World(() => now)
  user = world.addAccount({ ...ready, sex: FEMALE, score: 0 })
  world.exchanges.payees.set(user.id, payee)
})

test('a user can change the account for withdrawals only with an SMS code', () => {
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
/** The states of the latest exchange, and of its entry in the list of points. */
const states = () => [
  world.exchanges.of(user)[0]!.status,
  pointsOf(world, user).find(({ change_num }) => change_num < 0)!.status,
]

test.each([
  [
    'are spent if it is paid',
    [true, true],
    [
      [Status.PAYING, REVIEWING],
      [Status.DONE, EXCHANGED],
    ],
    70,
  ],
  ['come back if it is refused', [false], [[Status.REFUSED, REFUSED]], 600],
  [
    'come back if the payment fails',
    [true, false],
    [
      [Status.PAYING, REVIEWING],
      [Status.RETURNED, REFUSED],
    ],
    600,
  ],
])('the points of a withdrawal %s', (_, decisions, expected, left) => {
  const signal = vi.spyOn(world, 'signal')
  world.ledger.change(user, { score: 600 }, 'earned')
  world.exchanges.book(user, cash.id, cash.type)
  expect([user.score, ...states()]).toEqual([70, Status.REVIEWING, REVIEWING])
  expect(() => world.exchanges.book(user, cash.id, cash.type)).toThrow('积分不足')
  for (const [index, isApproved] of decisions.entries()) {
    decide(isApproved)
    expect(states()).toEqual(expected[index])
  }
  expect([user.score, user.total_score]).toEqual([left, 600])
  expect(world.exchanges.of(user)[0]!.reason).toBe(left === 600 ? REASON : '')
  expect(figuresOf(world, user).today_user_dot, 'a refund does not count as income').toBe(600)
  const titles = signal.mock.calls.flatMap(([, type, , title]) =>
    type === 'send_system_notify' ? title : [],
  )
  expect(titles).toEqual(left === 600 ? ['提现¥50未成功'] : [])
})

test.each([
  ['can still be paid', [true, true], Status.DONE],
  ['gives no points back if it is refused', [false], Status.REFUSED],
  ['gives no points back if the payment fails', [true, false], Status.RETURNED],
])('the withdrawal of a user who has left %s', (_, decisions, status) => {
  world.ledger.change(user, { score: 600 }, 'earned')
  world.exchanges.book(user, cash.id, cash.type)
  user.leaves_at = now
  deleteLeft(world)
  for (const isApproved of decisions) decide(isApproved)
  expect([world.exchanges.of(user)[0]!.status, user.score]).toEqual([status, 0])
})

test('points become coins immediately, and a cash option cannot be booked as coins', () => {
  world.ledger.change(user, { score: 600 }, 'earned')
  expect(() => world.exchanges.book(user, cash.id, COINS)).toThrow('该兑换项已下架')
  world.exchanges.book(user, coins.id, COINS)
  expect([user.score, user.coin, ...states()]).toEqual([100, 600, Status.DONE, EXCHANGED])
})

test('points for a message are pending until the receiver answers, and expire after a day', () => {
  const payer = world.addAccount({ nickname: '阿泽' })
  const { rewards } = world.sending
  const shown = () => pointsOf(world, user).map(({ change_num, status }) => [change_num, status])
  rewards.add({ payer, earner: user, coin: 2, points: 1 }, now)
  expect([figuresOf(world, user).in_transit, shown()]).toEqual([1, [[1, REVIEWING]]])
  rewards.answered(user, payer, now + MINUTE)
  expect([figuresOf(world, user).in_transit, shown()]).toEqual([0, [[1, PASSED]]])

  rewards.add({ payer, earner: user, coin: 4, points: 2 }, now)
  now += DAY + MINUTE
  for (let round = 0; round < 2; round++) {
    expect(figuresOf(world, user)).toMatchObject({ in_transit: 0, on_avail_dot: 2, yesterday_user_dot: 1 })
    expect(shown()).toEqual([
      [2, REFUSED],
      [1, PASSED],
    ])
    rewards.giveBack(now)
  }
})

test('no points are promised for answering a man who has deleted his account', () => {
  const [payer, other] = [world.addAccount({ leaves_at: now }), world.addAccount({})]
  for (const man of [payer, other])
    world.sending.rewards.add({ payer: man, earner: user, coin: 2, points: 1 }, now)
  deleteLeft(world)
  expect([figuresOf(world, user).in_transit, pointsOf(world, user).length]).toEqual([1, 1])
})
