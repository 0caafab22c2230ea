import { FEMALE, MALE, MessageKind, OFFICIAL, ON, RefusalCode, type Sex, VIDEO, VOICE } from '@contract/codes'
import { type IMChatData } from '@contract/records/im'
import { relayCodes } from '@contract/relay'
import { beforeEach, expect, test } from 'vitest'
import { type Account, newAccount } from '../account'
import { Refusal } from '../api/refusal'
import { unlocks } from '../chat/intimacy'
import { COINS, options } from '../earnings/options'
import { GUARD_LIMIT } from '../relations/guards'
import { relations } from '../relations/handlers'
import { MINUTE, SECOND } from '../time'
import { Ledger } from '../wallet/ledger'
import { World } from '../world'
import { type Action, payerOf } from './call'
import { calls as endpoints, UNANSWERED } from './handlers'
import { Meter } from './meter'

const { CALL_OVER, NOT_ENOUGH_COINS } = RefusalCode
/** `call_type` of a video call in the lists of calls, which number the types the other way round. */
const LISTED_VIDEO = 2

const START = Date.UTC(2024, 4, 1)
const seconds = (time: number) => START + time * SECOND

test('the payer pays each minute when it starts, after the free minute of a coupon', () => {
  const all = { coin: 500, coupons: 0, price: 30 }
  // oxfmt-ignore
  const cases: [string, typeof all, [at: number, paid: number, goesOn: boolean][]][] = [
    ['coins', all, [[0, 30, true], [59, 30, true], [60, 60, true], [61, 60, true], [120, 90, true]]],
    ['a coupon first', { ...all, coupons: 1 }, [[0, 0, true], [59, 0, true], [60, 30, true], [61, 30, true]]],
    ['the last coins', { ...all, coin: 59 }, [[0, 30, true], [59, 30, true], [60, 30, false]]],
    ['only a coupon', { ...all, coin: 0, coupons: 1 }, [[59, 0, true], [60, 0, false]]],
    ['too few coins', { ...all, coin: 29 }, [[0, 0, false]]],
    ['for free', { coin: 0, coupons: 1, price: 0 }, [[600, 0, true]]],
  ]
  const ledger = new Ledger(() => START)
  for (const [name, { coin, coupons, price }, moments] of cases) {
    const payer = newAccount(1, 0, { coin, free_call_video_num: coupons })
    const earner = newAccount(2, 0, { sex: FEMALE })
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

function person(sex: Sex, known: Partial<Account> = {}): Account {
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
  man = person(MALE)
  woman = person(FEMALE)
  befriend(man, woman)
})

/** Makes two users so close that they may call each other. */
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

/** Lets some seconds pass. Meanwhile the sides in `alive` send their heartbeats. */
function pass(time: number, id: number, alive = [man, woman]): void {
  for (const end = now + time * SECOND; now < end;) {
    now = Math.min(end, now + 5 * SECOND)
    for (const side of alive) {
      world.messages.mailbox(side.id).heard = now
      if (world.calls.of(side)) world.calls.keepAlive(side, id)
    }
  }
}

test('the state of a call decides what its caller, its callee and strangers can do with it', () => {
  const states = {
    ringing: () => {},
    connected: (id: number) => world.calls.answer(woman, id),
    over: (id: number) => world.calls.stop(man, id, 'hangup'),
  }
  const cases: [keyof typeof states, Action, caller: number, callee: number, stranger: number][] = [
    ['ringing', 'answer', 403, 200, CALL_OVER],
    ['ringing', 'cancel', 200, 403, CALL_OVER],
    ['ringing', 'reject', 403, 200, CALL_OVER],
    ['ringing', 'hangup', 200, 200, CALL_OVER],
    ['connected', 'answer', 403, 200, CALL_OVER],
    ['connected', 'cancel', 200, 403, CALL_OVER],
    ['connected', 'reject', 403, 200, CALL_OVER],
    ['connected', 'hangup', 200, 200, CALL_OVER],
    ['over', 'answer', 403, CALL_OVER, CALL_OVER],
    ['over', 'cancel', 200, 403, CALL_OVER],
    ['over', 'reject', 403, 200, CALL_OVER],
    ['over', 'hangup', 200, 200, CALL_OVER],
  ]
  const stranger = person(MALE)
  for (const [state, action, ...codes] of cases)
    for (const [index, user] of [man, woman, stranger].entries()) {
      const name = `${['caller', 'callee', 'stranger'][index]}: ${action} while ${state}`
      const id = ring()
      states[state](id)
      const act = () =>
        action === 'answer' ? world.calls.answer(user, id) : world.calls.stop(user, id, action)
      expect(outcome(act), name).toBe(codes[index])
      const isOver = state === 'over' || (action !== 'answer' && codes[index] === 200)
      expect(world.calls.of(man) === undefined, name).toBe(isOver)
      world.calls.stop(man, id, 'hangup')
    }
})

test('a user can call only people who are close and not busy, and the payer needs enough coins', () => {
  const poor = person(MALE, { coin: 19 })
  const lucky = person(MALE, { coin: 0, free_call_voice_num: 1 })
  const blocked = person(FEMALE)
  world.blocks.add(blocked.id, man.id)
  const place = (from: Account, to: Account) => () => world.calls.place(from, to, { type: VOICE })
  expect([payerOf(man, woman), payerOf(woman, man), payerOf(poor, man), payerOf(woman, blocked)]).toEqual([
    man,
    man,
    poor,
    null,
  ])
  expect(place(man, blocked)).toThrow('暂时无法与对方通话')
  expect(place(blocked, man)).toThrow('你已拉黑对方')
  expect(place(lucky, woman), 'a stranger').toThrow('倾诉值不够')
  expect(place(lucky, person(FEMALE, { group_flg: OFFICIAL })), 'the customer service').not.toThrow()
  world.calls.leave(lucky)
  for (const [one, other] of [
    [poor, woman],
    [lucky, woman],
    [lucky, man],
    [blocked, poor],
  ] as const)
    befriend(one, other)
  expect(outcome(place(poor, woman))).toBe(NOT_ENOUGH_COINS)
  expect(outcome(place(lucky, woman))).toBe(200)
  expect(outcome(place(man, woman)), 'she is busy').toBe(403)
  expect(place(lucky, woman)(), 'the same call again').toMatchObject({ id: world.calls.of(lucky)!.placed.id })
  expect(outcome(place(lucky, man)), 'he is in a call himself').toBe(403)

  const { id, free, coin } = world.calls.place(blocked, poor, { type: VOICE })
  expect(signals(poor).at(-1), 'the callee would pay, so he is told the price').toBe(
    'invite_call_calling_signal',
  )
  expect([free, coin]).toEqual([false, 20])
  expect(
    outcome(() => world.calls.answer(poor, id)),
    'the callee has too few coins',
  ).toBe(NOT_ENOUGH_COINS)
  expect(world.calls.of(poor), 'the call goes on ringing').toBeDefined()
  poor.coin = 20
  expect(world.calls.answer(poor, id)).toMatchObject({ id, free: 0, coin: 20 })

  const [angel, guarded] = [person(MALE, { coin: 0 }), person(FEMALE)]
  befriend(angel, guarded)
  world.guards.add(angel.id, guarded.id, GUARD_LIMIT)
  world.guards.add(guarded.id, angel.id, GUARD_LIMIT)
  expect(place(angel, guarded)(), 'guard angels call for free').toMatchObject({ coin: 0 })
})

test('a call is paid by the minute, ends when the coins run out, and is listed for both sides', () => {
  man.coin = 70
  const id = ring()
  world.calls.answer(woman, id)
  world.calls.keepAlive(man, id)
  expect(man.coin, 'she is not connected yet').toBe(70)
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
  expect(outcome(() => world.calls.keepAlive(man, id))).toBe(CALL_OVER)
  expect([man.coin, woman.score, world.intimacy.of(man.id, woman.id)]).toEqual([10, 30, 35])

  const lines = pushed.filter(({ type }) => type === 'send_message').map(({ data }) => data as IMChatData)
  expect(lines).toHaveLength(2)
  expect(lines[0]).toMatchObject({
    message_type: MessageKind.VIDEO_CALL,
    attr: { from: [{ content: '通话时长 02:00' }], to: [{ content: '通话时长 02:00' }], pay: 60 },
  })
  man.coin = 500
  const unread = () => world.messages.mailbox(woman.id).unread
  expect(unread(), 'she took part in the call').toBe(0)
  world.calls.stop(man, ring(), 'cancel')
  expect([unread(), woman.unread.call]).toEqual([1, 1])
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
    { id: man.id, tip: '对方已取消', call_type: LISTED_VIDEO },
    { id: man.id, tip: '通话时长 02:00', call_type: LISTED_VIDEO },
  ])
  expect(rows(man, UNANSWERED)).toMatchObject([{ id: woman.id, tip: '已取消' }])
  expect(woman.unread.call).toBe(0)
})

test('the server ends a call that is not answered, or whose caller or callee falls silent', () => {
  const answered = (id: number) => void world.calls.answer(woman, id)
  const cases: [string, live: (id: number) => void, coin: number][] = [
    ['the callee does not answer', (id) => pass(59, id, [man]), 500],
    ['the caller falls silent while it rings', () => (now += 14 * SECOND), 500],
    [
      'the callee falls silent: the minute that began since is paid back',
      (id) => {
        answered(id)
        pass(55, id)
        pass(14, id, [man])
        expect(man.coin, 'two minutes are paid').toBe(440)
      },
      470,
    ],
    [
      'the payer falls silent in the first seconds: the first minute is not paid back',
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
      'the callee falls silent in the first seconds: the first minute is paid back',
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

test('the payer is warned once each time that the coins become too few for the next minute', () => {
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

test('blocking a user ends a call with that user, but no other call', () => {
  const block = ({ id }: Account) =>
    relations.black!({ world, me: man, address: '' }, { to_user_id: id, type: ON })
  world.calls.answer(woman, ring())
  block(person(FEMALE))
  expect(world.calls.of(man)).toBeDefined()
  block(woman)
  expect([world.calls.of(man), signals(woman).at(-1)]).toEqual([undefined, 'call_hangup_signal'])
})

test('a woman cannot spend points of a call that might still be paid back', () => {
  woman.score = 520
  const id = ring()
  world.calls.answer(woman, id)
  for (const side of [man, woman]) world.calls.keepAlive(side, id)
  pass(58, id)
  now += 3 * SECOND
  const exchange = (points: number) => () =>
    world.exchanges.book(woman, options.find(({ num, type }) => num === points && type === COINS)!.id, COINS)
  expect(exchange(50), 'her earlier points').not.toThrow()
  expect(woman.score).toBe(500)
  world.calls.keepAlive(man, id)
  expect(exchange(500), 'she might have fallen silent').toThrow('正在确认')
  world.calls.keepAlive(woman, id)
  expect(exchange(500)).not.toThrow()
})

test('a user who is warned that no face is visible can end the call with the token of the warning', () => {
  const id = ring()
  world.calls.answer(woman, id)
  const warning = { male_user: '', male_user_b: '', delay_close: 10, female_user: '', ex: 'token' }
  for (const side of [man, woman])
    world.signal(side.id, 'call_signal_try_close', { ...warning, active_user_id: man.id })
  expect(outcome(() => world.calls.endWithoutFace(man, id, 'other'))).toBe(403)
  expect(
    outcome(() => world.calls.endWithoutFace(woman, id, 'token')),
    'the warning was not for her',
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

test('a window that reconnects is told first which calls have ended, then which one still rings', () => {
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
  expect(calls(woman).at(-1), 'her own window is told, too').toBe('system 3')
  ring()
  expect(comeBack(woman)).toEqual(['system 3', 'system 2', 'calling 4'])
  expect(comeBack(man)).toEqual(['system 3', 'system 2'])
  expect(comeBack(woman, true)).toEqual(['calling 4'])
  comeBack(man, true)
  expect(world.calls.of(woman), 'his new window ends the call of the old one').toBeUndefined()
  now += 10 * MINUTE
  expect(comeBack(woman), 'her window was silent for ten minutes').toContain('system 4')
})

test('the server passes on media signals only between the two sides of a connected call', () => {
  const id = ring()
  const token = world.rooms.tokenFor(man)
  const stranger = person(MALE)
  const signal = {
    room_id: `${man.id}-${woman.id}`,
    stream_id: `${man.id}-${woman.id}`,
    round: 1,
    description: null,
    candidate: null,
  }
  const send = (user: Account, token: string, changes = {}) =>
    outcome(() => world.rooms.pass(user, token, { ...signal, ...changes }))
  expect(send(man, token), 'the call only rings').toBe(relayCodes.refused)
  world.calls.answer(woman, id)
  expect(send(man, token)).toBe(200)
  expect(send(man, 'x')).toBe(relayCodes.refused)
  expect(send(woman, token)).toBe(relayCodes.refused)
  expect(send(stranger, token)).toBe(relayCodes.refused)
  expect(send(man, token, { room_id: '1-2' })).toBe(relayCodes.refused)
  expect(send(man, token, { stream_id: `${woman.id}-${man.id}` })).toBe(relayCodes.refused)
  world.calls.stop(man, id, 'hangup')
  expect(send(man, token)).toBe(relayCodes.refused)
})
