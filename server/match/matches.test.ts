import { FEMALE, MALE, VIDEO, VOICE } from '@contract/codes'
import { beforeEach, expect, test } from 'vitest'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { MINUTE, SECOND } from '../time'
import { World } from '../world'
import { matching } from './handlers'

let world: World
let now: number
let signals: { to: string; type: string; data: Record<string, unknown> }[]
let man: Account
let ann: Account
let eve: Account

function person(nickname: string, known: Partial<Account>): Account {
  const account = world.addAccount({ nickname, new_flg: false, real_name_auth: 2, ...known })
  const window = {
    name: 'a',
    send(text: string) {
      const { push, body } = JSON.parse(text)
      if (push === 'new_message') signals.push({ to: nickname, ...JSON.parse(body.data) })
    },
    close() {},
  }
  const mailbox = world.messages.mailbox(account.id)
  mailbox.open(window, null)
  mailbox.heard = Infinity
  return account
}

/** What a user gets for a request: its reply, or the code of the refusal. */
function ask<K extends keyof typeof matching>(me: Account, name: K, request: object = {}): unknown {
  try {
    return (matching[name] as (context: object, request: object) => unknown)({ world, me }, request) ?? 200
  } catch (error) {
    if (error instanceof Refusal) return error.code
    throw error
  }
}
/** Who was offered a match, and how. */
const offers = () =>
  signals.flatMap(({ to, type, data }) => (type === 'grab_chat_match_signal' ? [[to, data.in_wait]] : []))

beforeEach(() => {
  now = Date.UTC(2024, 4, 1)
  signals = []
  world = new World(() => now)
  man = person('man', { sex: MALE, coin: 30, free_speed_video_num: 0, free_speed_voice_num: 0 })
  ann = person('ann', { sex: FEMALE })
  eve = person('eve', { sex: FEMALE })
})

test.each<[string, 'man' | 'ann', Partial<Account>, video: number, voice: number, wait: number]>([
  ['a man with coins for both', 'man', {}, 200, 200, 403],
  ['a man with coins for a voice call', 'man', { coin: 20 }, 120006, 200, 403],
  ['a man with a coupon for a video call', 'man', { coin: 0, free_speed_video_num: 1 }, 200, 120006, 403],
  ['a woman who has shown her papers', 'ann', {}, 403, 403, 200],
  ['a woman who has not', 'ann', { real_name_auth: 1 }, 403, 403, 120021],
])('%s may start what is meant for her or him', (_, who, known, video, voice, wait) => {
  const me = Object.assign(who === 'man' ? man : ann, known)
  expect(ask(me, 'grabMatch', { type: VIDEO })).toBe(video)
  expect(offers(), 'nobody is bothered for nothing').toHaveLength(video === 200 ? 2 : 0)
  world.stopMatching(me)
  expect(ask(me, 'grabMatch', { type: VOICE })).toBe(voice)
  world.stopMatching(me)
  expect(ask(me, 'grabFemaleWait', { type: VIDEO })).toBe(wait)
})

test('who waits is connected at once, the others are asked, and the first one gets him', () => {
  const shy = person('shy', { sex: FEMALE, open_rob_chat: 2 })
  const blocked = person('blocked', { sex: FEMALE })
  world.blocks.add(blocked.id, man.id)
  ask(ann, 'grabFemaleWait', { type: VIDEO })
  ask(shy, 'grabFemaleWait', { type: VOICE })
  ask(man, 'grabMatch', { type: VIDEO })
  expect(offers()).toEqual([
    ['ann', 1],
    ['eve', 2],
    ['shy', 2],
  ])
  const take = { type: VIDEO, to_user_id: man.id }
  expect(ask(blocked, 'grabAnswer', take)).toBe(30408)
  const call = ask(eve, 'grabAnswer', take)
  expect(call).toMatchObject({ coin: 30, free: false, from_user_id: man.id, to_user_id: eve.id })
  expect(ask(eve, 'grabAnswer', take), 'her reply got lost').toEqual(call)
  expect(ask(ann, 'grabAnswer', take)).toBe(30408)
  expect([world.matches.of(man), world.matches.of(ann)]).toEqual([null, VIDEO])
  expect(ask(man, 'grabHeart', { type: VIDEO }), 'the news is on its way').toBe(200)
})

test('women who come later get him too, until he has been silent for half a minute', () => {
  ask(man, 'grabMaleWait', { type: VIDEO })
  ask(ann, 'grabFemaleWait', { type: VIDEO })
  expect(offers(), 'he only looks around').toEqual([])
  ask(man, 'grabMatch', { type: VIDEO })
  signals = []
  ask(eve, 'grabFemaleWait', { type: VIDEO })
  expect(offers()).toEqual([['eve', 1]])
  const list = () => (ask(ann, 'grabList', { type: VIDEO, page: 1 }) as { list: Account[] }).list
  expect(list()).toMatchObject([{ id: man.id, coin: 30 }])

  now += 29 * SECOND
  expect(ask(man, 'grabHeart', { type: VIDEO })).toBe(200)
  expect(ask(man, 'grabHeart', { type: VOICE }), 'he does not wait for that').toBe(30410)
  now += 30 * SECOND
  expect(list()).toEqual([])
  expect(ask(man, 'grabHeart', { type: VIDEO })).toBe(30410)
})

test('nobody is connected with a man whose line is dead, until he is back', () => {
  const mailbox = world.messages.mailbox(man.id)
  const take = { type: VIDEO, to_user_id: man.id }
  ask(man, 'grabMatch', { type: VIDEO })
  mailbox.heard = now
  now += 15 * SECOND
  expect(ask(ann, 'grabAnswer', take)).toBe(30408)
  mailbox.heard = now
  expect(ask(ann, 'grabAnswer', take)).toMatchObject({ from_user_id: man.id })
})

test.each<[string, () => unknown]>([
  ['he closes it', () => ask(man, 'grabClose', { type: VIDEO })],
  ['he opens a new window', () => world.calls.windowOpened(man, true)],
  ['his session ends', () => world.calls.leave(man)],
  [
    'somebody calls him',
    () => {
      world.intimacy.set(eve.id, man.id, 5)
      world.calls.place(eve, man, { type: VOICE, isInvitation: true })
    },
  ],
])('a wait is over when %s', (_, end) => {
  ask(man, 'grabMatch', { type: VIDEO })
  expect(world.matches.of(man)).toBe(VIDEO)
  end()
  expect(world.matches.of(man)).toBe(null)
})

test('a man is offered those who can answer and do not hide', () => {
  person('hidden', { sex: FEMALE, open_stealth: 1 })
  person('unchecked', { sex: FEMALE, real_name_auth: 0 })
  world.flips.offer(man)
  const names = (signals[0]!.data.list as Account[]).map(({ nickname }) => nickname)
  expect(names.toSorted()).toEqual(['ann', 'eve'])
})

test('a man rings the women that he was offered, and the first one who answers in time gets him', () => {
  const dial = (...women: Account[]) =>
    ask(man, 'videoFlipCall', { to_user_ids: women.map(({ id }) => id).join() })
  const answer = (woman: Account) => ask(woman, 'videoFlipAnswer', { to_user_id: String(man.id) })
  expect(dial(ann)).toBe(403)
  world.flips.offer(man)
  expect(signals).toMatchObject([{ to: 'man', type: 'video_flip_push_signal', data: { coin: 30 } }])
  man.coin = 29
  expect(dial(ann)).toBe(120006)
  man.coin = 30

  expect(dial(ann, person('stranger', { sex: FEMALE })), 'one of them was not offered').toBe(403)
  now += 10 * MINUTE
  expect(dial(ann), 'that was long ago').toBe(403)
  world.flips.offer(man)
  expect(dial(ann)).toBe(200)
  expect(answer(eve), 'nobody has rung her').toBe(30408)
  now += 21 * SECOND
  expect(ask(man, 'videoFlipHeartBeat')).toBe(30410)
  expect(answer(ann), 'too late').toBe(30408)

  expect(dial(ann, eve)).toBe(200)
  expect(answer(eve)).toMatchObject({ from_user_id: man.id, to_user_id: eve.id })
  expect(answer(ann)).toBe(30408)
  expect(signals.filter(({ type }) => type === 'video_flip_answer_signal')).toHaveLength(2)
  world.intimacy.set(man.id, eve.id, 7.5)
  expect(ask(man, 'videoFlipMaleHistory'), 'the app reads whole numbers').toMatchObject({
    list: [{ id: eve.id, exp: 7 }, { id: ann.id }],
  })
  expect(ask(ann, 'videoFlipFemaleHistory', { page: 1 })).toMatchObject({ list: [{ id: man.id }] })
})
