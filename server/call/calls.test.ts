import { VIDEO, VOICE } from '@contract/codes'
import { type IMChatData } from '@contract/records/im'
import { beforeEach, expect, test } from 'vitest'
import { type Account, newAccount } from '../account'
import { calls as endpoints } from './handlers'
import { Refusal } from '../api/refusal'
import { unlocks } from '../chat/intimacy'
import { COINS, options } from '../earnings/options'
import { relations } from '../relations/handlers'
import { MINUTE, SECOND } from '../time'
import { Ledger } from '../wallet/ledger'
import { World } from '../world'
import { type Action, payerOf } from './call'
import { Meter } from './meter'

const START = Date.UTC(2024, 4, 1)
const seconds = (time: number) => START + time * SECOND

test('a minute is paid as it starts, after the time of a coupon', () => {
  const all = { coin: 500, coupons: 0, price: 30 }
  // oxfmt-ignore
  const cases: [string, typeof all, [at: number, paid: number, goesOn: boolean][]][] = [
    ['coins', all, [[0, 30, true], [59, 30, true], [60, 60, true], [61, 60, true], [120, 90, true]]],
    ['a coupon first', { ...all, coupons: 1 }, [[0, 0, true], [59, 0, true], [60, 30, true], [61, 30, true]]],
    ['the last coins', { ...all, coin: 59 }, [[0, 30, true], [59, 30, true], [60, 30, false]]],
    ['only a coupon', { ...all, coin: 0, coupons: 1 }, [[59, 0, true], [60, 0, false]]],
    ['nothing', { ...all, coin: 29 }, [[0, 0, false]]],
    ['for free', { coin: 0, coupons: 1, price: 0 }, [[600, 0, true]]],
  ]
  const ledger = new Ledger(() => START)
  for (const [name, { coin, coupons, price }, moments] of cases) {
    const payer = newAccount(1, 0, { coin, free_call_video_num: coupons })
    const earner = newAccount(2, 0, { sex: 3 })
    const meter = new Meter({ payer, earner, type: VIDEO, purse: 'ordinary', price, ledger })
    meter.start(seconds(0), coupons ? seconds(60) : null)
    for (const [at, paid, goesOn] of moments) {
      expect(meter.run(seconds(at)), `${name}, ${at} s`).toBe(goesOn)
      expect([meter.coin, payer.coin], `${name}, ${at} s`).toEqual([paid, coin - paid])
    }
    const usesCoupon = coupons > 0 && price > 0
    expect(payer.free_call_video_num, name).toBe(usesCoupon ? 0 : coupons)
    expect(earner.score, name).toBe(meter.coin / 2 + (usesCoupon ? 12 : 0))
    meter.giveBack(START - 1)
    expect([payer.coin, payer.free_call_video_num, earner.score], name).toEqual([coin, coupons, 0])
  }
})

let world: World
let now: number
let man: Account
let woman: Account
let pushed: { to: number; type: string; data: Record<string, unknown> }[]

function person(sex: 2 | 3, known: Partial<Account> = {}): Account {
  const account = world.addAccount({ sex, new_flg: false, ...known })
  const window = {
    name: 'a',
    send(text: string) {
      const { push, body } = JSON.parse(text)
      if (push !== 'new_message' && push !== 'message_modified') return
      pushed.push({ to: account.id, ...JSON.parse(body.data) })
    },
    close() {},
  }
  world.messages.mailbox(account.id).open(window, null)
  world.messages.mailbox(account.id).heard = now
  return account
}

beforeEach(() => {
  now = START
  pushed = []
  world = new World(() => now)
  man = person(2)
  woman = person(3)
  befriend(man, woman)
})

/** They are as close as a call needs. */
const befriend = (one: Account, other: Account) => world.intimacy.set(one.id, other.id, unlocks.call)

const signals = (to: Account) =>
  pushed.filter((one) => one.to === to.id && one.type !== 'send_message').map(({ type }) => type)

const ring = () => world.calls.place(man, woman, { type: VIDEO }).id

/** The code of a refusal, or 200. */
function outcome(act: () => unknown): number {
  try {
    act()
    return 200
  } catch (error) {
    if (error instanceof Refusal) return error.code
    throw error
  }
}

/** Lets time go by while these sides stay alive. */
function pass(time: number, id: number, alive = [man, woman]): void {
  for (const end = now + time * SECOND; now < end;) {
    now = Math.min(end, now + 5 * SECOND)
    for (const side of alive) {
      world.messages.mailbox(side.id).heard = now
      if (world.calls.of(side)) world.calls.keepAlive(side, id)
    }
  }
}

test('who may do what in which state', () => {
  const states = {
    ringing: () => {},
    connected: (id: number) => world.calls.answer(woman, id),
    over: (id: number) => world.calls.stop(man, id, 'hangup'),
  }
  const cases: [keyof typeof states, Action, caller: number, callee: number, stranger: number][] = [
    ['ringing', 'answer', 403, 200, 20920],
    ['ringing', 'cancel', 200, 403, 20920],
    ['ringing', 'reject', 403, 200, 20920],
    ['ringing', 'hangup', 200, 200, 20920],
    ['connected', 'answer', 403, 200, 20920],
    ['connected', 'cancel', 200, 403, 20920],
    ['connected', 'reject', 403, 200, 20920],
    ['connected', 'hangup', 200, 200, 20920],
    ['over', 'answer', 403, 20920, 20920],
    ['over', 'cancel', 200, 403, 20920],
    ['over', 'reject', 403, 200, 20920],
    ['over', 'hangup', 200, 200, 20920],
  ]
  const stranger = person(2)
  for (const [state, action, ...codes] of cases)
    for (const [index, user] of [man, woman, stranger].entries()) {
      const id = ring()
      states[state](id)
      const act = () =>
        action === 'answer' ? world.calls.answer(user, id) : world.calls.stop(user, id, action)
      expect(outcome(act), `${action}, ${state}, ${index}`).toBe(codes[index])
      const isOver = state === 'over' || (action !== 'answer' && codes[index] === 200)
      expect(world.calls.of(man) === undefined, `${action}, ${state}, ${index}`).toBe(isOver)
      world.calls.stop(man, id, 'hangup')
    }
})

test('who can be called, and whose purse counts', () => {
  const poor = person(2, { coin: 19 })
  const lucky = person(2, { coin: 0, free_call_voice_num: 1 })
  const blocked = person(3)
  world.blocks.add(blocked.id, man.id)
  const place = (from: Account, to: Account) => () => world.calls.place(from, to, { type: VOICE })
  expect([payerOf(man, woman), payerOf(woman, man), payerOf(poor, man), payerOf(woman, blocked)]).toEqual([
    man,
    man,
    poor,
    null,
  ])
  expect(place(man, blocked)).toThrow('暂时无法与对方通话')
  expect(place(lucky, woman), 'a stranger').toThrow('倾诉值不够')
  expect(place(lucky, person(3, { group_flg: 3 })), 'the customer service').not.toThrow()
  world.calls.leave(lucky)
  for (const [one, other] of [
    [poor, woman],
    [lucky, woman],
    [lucky, man],
    [blocked, poor],
  ] as const)
    befriend(one, other)
  expect(outcome(place(poor, woman))).toBe(120006)
  expect(outcome(place(lucky, woman))).toBe(200)
  expect(outcome(place(man, woman)), 'she is busy').toBe(403)
  expect(place(lucky, woman)(), 'asked for again').toMatchObject({ id: world.calls.of(lucky)!.placed.id })
  expect(outcome(place(lucky, man)), 'he is busy himself').toBe(403)

  const { id, free, coin } = world.calls.place(blocked, poor, { type: VOICE })
  expect(signals(poor).at(-1), 'he would pay, and hears the price').toBe('invite_call_calling_signal')
  expect([free, coin]).toEqual([false, 20])
  expect(
    outcome(() => world.calls.answer(poor, id)),
    'an invitation',
  ).toBe(120006)
  expect(world.calls.of(poor), 'rings on').toBeDefined()
  poor.coin = 20
  expect(world.calls.answer(poor, id)).toMatchObject({ id, free: 0, coin: 20 })

  const [angel, guarded] = [person(2, { coin: 0 }), person(3)]
  befriend(angel, guarded)
  world.guards.add(angel.id, guarded.id, 100)
  world.guards.add(guarded.id, angel.id, 100)
  expect(place(angel, guarded)(), 'angels of each other').toMatchObject({ coin: 0 })
})

test('a call from the first ring to the lists of both', () => {
  man.coin = 70
  const id = ring()
  world.calls.answer(woman, id)
  world.calls.keepAlive(man, id)
  expect(man.coin, 'she is not there yet').toBe(70)
  world.calls.keepAlive(woman, id)
  expect([man.coin, woman.score]).toEqual([40, 15])
  pushed = []
  pass(60, id)
  expect(signals(man)).toEqual(['user_change_signal', 'call_coin_not_enough_remind_signal'])
  expect(signals(woman)).toEqual(['user_change_signal'])
  pushed = []
  pass(60, id)
  const end = ['call_violation_remind_signal', 'call_system_hangup_signal', 'intimacy_upgrade_signal']
  for (const side of [man, woman]) expect(signals(side)).toEqual(expect.arrayContaining(end))
  expect(outcome(() => world.calls.keepAlive(man, id))).toBe(20920)
  expect([man.coin, woman.score, world.intimacy.of(man.id, woman.id)]).toEqual([10, 30, 35])

  const lines = pushed.filter(({ type }) => type === 'send_message').map(({ data }) => data as IMChatData)
  expect(lines).toHaveLength(2)
  expect(lines[0]).toMatchObject({
    message_type: 4,
    attr: { from: [{ content: '通话时长 02:00' }], to: [{ content: '通话时长 02:00' }], pay: 60 },
  })
  man.coin = 500
  world.calls.stop(man, ring(), 'cancel')
  expect(woman.unread.call).toBe(1)
  const rows = (me: Account, type: number) =>
    (
      endpoints.callRecord!(
        { world, me, address: '' },
        { page: 1, type, longitude: null, latitude: null },
      ) as {
        list: { id: number; tip: string; call_type: number }[]
      }
    ).list
  expect(rows(woman, 1)).toMatchObject([
    { id: man.id, tip: '对方已取消', call_type: 2 },
    { id: man.id, tip: '通话时长 02:00', call_type: 2 },
  ])
  expect(rows(man, 2)).toMatchObject([{ id: woman.id, tip: '已取消' }])
  expect(woman.unread.call).toBe(0)
})

test('the server ends calls that nobody else ends', () => {
  const answered = (id: number) => void world.calls.answer(woman, id)
  const cases: [string, live: (id: number) => void, coin: number][] = [
    ['no answer', (id) => pass(59, id, [man]), 500],
    ['the caller has gone', () => (now += 14 * SECOND), 500],
    [
      'a side fell silent: what began since is given back',
      (id) => {
        answered(id)
        pass(55, id)
        pass(14, id, [man])
        expect(man.coin, 'two minutes').toBe(440)
      },
      470,
    ],
    [
      'he falls silent as soon as it counts: what he has begun to pay for is not given back',
      (id) => {
        answered(id)
        for (const side of [man, woman]) {
          now += 1
          world.calls.keepAlive(side, id)
        }
        pass(14, id, [woman])
      },
      470,
    ],
    [
      'she does: it is',
      (id) => {
        answered(id)
        for (const side of [woman, man]) {
          now += 1
          world.calls.keepAlive(side, id)
        }
        pass(14, id, [man])
      },
      500,
    ],
  ]
  for (const [name, live, coin] of cases) {
    man.coin = 500
    for (const side of [man, woman]) world.messages.mailbox(side.id).heard = now
    const id = ring()
    live(id)
    expect(world.calls.of(man), name).toBeDefined()
    pushed = []
    now += SECOND
    expect(world.calls.of(woman), name).toBeUndefined()
    const end = ['call_violation_remind_signal', 'call_system_hangup_signal']
    for (const side of [man, woman])
      expect(
        signals(side).filter((type) => type.startsWith('call')),
        name,
      ).toEqual(end)
    expect(man.coin, name).toBe(coin)
  }
})

test('whoever spends what the next minute needs is warned once, until he has it again', () => {
  const id = ring()
  world.calls.answer(woman, id)
  for (const side of [man, woman]) world.calls.keepAlive(side, id)
  // oxfmt-ignore
  for (const [coin, warnings] of [[30, 0], [29, 1], [10, 1], [30, 1], [0, 2]] as const) {
    man.coin = coin
    world.calls.of(man)
    const told = signals(man).filter((type) => type === 'call_coin_not_enough_remind_signal')
    expect(told, `${coin} coins`).toHaveLength(warnings)
  }
})

test('blocking somebody ends the call with him, and no other', () => {
  const block = ({ id }: Account) =>
    relations.black!({ world, me: man, address: '' }, { to_user_id: id, type: 1 })
  world.calls.answer(woman, ring())
  block(person(3))
  expect(world.calls.of(man)).toBeDefined()
  block(woman)
  expect([world.calls.of(man), signals(woman).at(-1)]).toEqual([undefined, 'call_hangup_signal'])
})

test('what a silent side would get back is not spent before', () => {
  woman.score = 520
  const id = ring()
  world.calls.answer(woman, id)
  for (const side of [man, woman]) world.calls.keepAlive(side, id)
  pass(58, id)
  now += 3 * SECOND
  const exchange = (points: number) => () =>
    world.exchanges.book(woman, options.find(({ num, type }) => num === points && type === COINS)!.id, COINS)
  expect(exchange(50), 'the rest is hers').not.toThrow()
  expect(woman.score).toBe(500)
  world.calls.keepAlive(man, id)
  expect(exchange(500), 'she might have gone').toThrow('正在确认')
  world.calls.keepAlive(woman, id)
  expect(exchange(500)).not.toThrow()
})

test('only the token of a face warning ends the call, and a window that is back hears of it', () => {
  const id = ring()
  world.calls.answer(woman, id)
  const warning = { male_user: '', male_user_b: '', delay_close: 10, female_user: '', ex: 'token' }
  for (const side of [man, woman])
    world.signal(side.id, 'call_signal_try_close', { ...warning, active_user_id: man.id })
  expect(outcome(() => world.calls.endWithoutFace(man, id, 'other'))).toBe(403)
  expect(
    outcome(() => world.calls.endWithoutFace(woman, id, 'token')),
    'not asked',
  ).toBe(403)
  pushed = []
  world.calls.windowOpened(man, false)
  expect(signals(man)).toEqual(['call_answer_signal'])
  world.calls.endWithoutFace(man, id, 'token')
  expect(world.calls.of(man)).toBeUndefined()
  pushed = []
  world.calls.windowOpened(man, false)
  expect(signals(man)).toEqual(['call_system_hangup_signal'])
})

test('a window hears what it has missed: first what has ended, then what still rings', () => {
  const calls = (to: Account) =>
    pushed
      .filter((one) => one.to === to.id && one.type.startsWith('call_'))
      .map(({ type, data }) => `${type.split('_')[1]} ${String(data.id)}`)
  const comeBack = (user: Account, isNew = false) => {
    pushed = []
    world.calls.windowOpened(user, isNew)
    return calls(user)
  }
  world.calls.stop(man, ring(), 'cancel')
  now += 2 * MINUTE
  for (const { id } of [man, woman]) world.messages.mailbox(id).heard = now
  world.calls.stop(man, ring(), 'cancel')
  world.calls.stop(woman, ring(), 'reject')
  expect(calls(woman).at(-1), 'the reply may be late').toBe('system 3')
  ring()
  expect(comeBack(woman)).toEqual(['system 3', 'system 2', 'calling 4'])
  expect(comeBack(man)).toEqual(['system 3', 'system 2'])
  expect(comeBack(woman, true)).toEqual(['calling 4'])
  comeBack(man, true)
  expect(world.calls.of(woman), 'his old window has gone').toBeUndefined()
  now += 10 * MINUTE
  expect(comeBack(woman), 'her phone has slept since').toContain('system 4')
})

test('a room takes signals only from its own two sides, for their own stream', () => {
  const id = ring()
  const token = world.rooms.tokenFor(man)
  const stranger = person(2)
  const signal = {
    room_id: `${man.id}-${woman.id}`,
    stream_id: `${man.id}-${woman.id}`,
    round: 1,
    description: null,
    candidate: null,
  }
  const send = (user: Account, token: string, changes = {}) =>
    outcome(() => world.rooms.pass(user, token, { ...signal, ...changes }))
  expect(send(man, token), 'it only rings').toBe(20007)
  world.calls.answer(woman, id)
  expect(send(man, token)).toBe(200)
  expect(send(man, 'x')).toBe(20007)
  expect(send(woman, token)).toBe(20007)
  expect(send(stranger, token)).toBe(20007)
  expect(send(man, token, { room_id: '1-2' })).toBe(20007)
  expect(send(man, token, { stream_id: `${woman.id}-${man.id}` })).toBe(20007)
  world.calls.stop(man, id, 'hangup')
  expect(send(man, token)).toBe(20007)
})
