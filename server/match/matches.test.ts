import { FEMALE, MALE, OFF, ON, PASSED, RefusalCode, REVIEWING, VIDEO, VOICE } from '@contract/codes'
import { beforeEach, expect, test } from 'vitest'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { unlocks } from '../chat/intimacy'
import { MINUTE, SECOND } from '../time'
import { World } from '../world'
import { matching } from './handlers'
import { AS_CARD, AT_ONCE } from './matches'

const { MATCH_OVER, MATCH_TAKEN, NO_NAME_CHECK, NOT_ENOUGH_COINS } = RefusalCode

let world: World
let now: number
let signals: { to: string; type: string; data: Record<string, unknown> }[]
let man: Account
let ann: Account
let eve: Account

function person(nickname: string, known: Partial<Account>): Account {
  const account = world.addAccount({ nickname, new_flg: false, real_name_auth: PASSED, ...known })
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

/** Makes a request for a user. Returns the reply, or the code of the refusal; 200 if the reply is empty. */
function ask<K extends keyof typeof matching>(me: Account, name: K, request: object = {}): unknown {
  try {
    return (matching[name] as (context: object, request: object) => unknown)({ world, me }, request) ?? 200
  } catch (error) {
    if (error instanceof Refusal) return error.code
    throw error
  }
}
/** The women who were told of a man, each with the `in_wait` of the signal. */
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
  ['a man with enough coins can look for both types of match', 'man', {}, 200, 200, 403],
  ['a man with few coins can look for a voice match only', 'man', { coin: 20 }, NOT_ENOUGH_COINS, 200, 403],
  [
    'a man with only a video coupon can look for a video match only',
    'man',
    { coin: 0, free_speed_video_num: 1 },
    200,
    NOT_ENOUGH_COINS,
    403,
  ],
  ['a woman can wait for men, but not look for them', 'ann', {}, 403, 403, 200],
  [
    'a woman cannot wait for men before her name check',
    'ann',
    { real_name_auth: REVIEWING },
    403,
    403,
    NO_NAME_CHECK,
  ],
])('%s', (_, who, known, video, voice, wait) => {
  const me = Object.assign(who === 'man' ? man : ann, known)
  expect(ask(me, 'grabMatch', { type: VIDEO })).toBe(video)
  expect(offers(), 'women are asked only if he can look for a match').toHaveLength(video === 200 ? 2 : 0)
  world.stopMatching(me)
  expect(ask(me, 'grabMatch', { type: VOICE })).toBe(voice)
  world.stopMatching(me)
  expect(ask(me, 'grabFemaleWait', { type: VIDEO })).toBe(wait)
})

test('women are told of a man who looks for a match, and the first who answers gets him', () => {
  const shy = person('shy', { sex: FEMALE, open_rob_chat: OFF })
  const blocked = person('blocked', { sex: FEMALE })
  person('unchecked', { sex: FEMALE, real_name_auth: REVIEWING })
  world.blocks.add(blocked.id, man.id)
  ask(ann, 'grabFemaleWait', { type: VIDEO })
  ask(shy, 'grabFemaleWait', { type: VOICE })
  ask(man, 'grabMatch', { type: VIDEO })
  expect(offers()).toEqual([
    ['ann', AT_ONCE],
    ['eve', AS_CARD],
    ['shy', AS_CARD],
  ])
  const take = { type: VIDEO, to_user_id: man.id }
  expect(ask(blocked, 'grabAnswer', take)).toBe(MATCH_TAKEN)
  const call = ask(eve, 'grabAnswer', take)
  expect(call).toMatchObject({ coin: 30, free: false, from_user_id: man.id, to_user_id: eve.id })
  expect(ask(eve, 'grabAnswer', take), 'the same request again, after a lost reply').toEqual(call)
  expect(ask(ann, 'grabAnswer', take)).toBe(MATCH_TAKEN)
  expect([world.matches.of(man), world.matches.of(ann)]).toEqual([null, VIDEO])
  expect(ask(man, 'grabHeart', { type: VIDEO }), 'his app has not heard of the call yet').toBe(200)
})

test('women who come later are told of a waiting man, too, until his app is silent for 30 seconds', () => {
  ask(man, 'grabMaleWait', { type: VIDEO })
  ask(ann, 'grabFemaleWait', { type: VIDEO })
  expect(offers(), 'he has not started to look for a match').toEqual([])
  ask(man, 'grabMatch', { type: VIDEO })
  signals = []
  ask(eve, 'grabFemaleWait', { type: VIDEO })
  expect(offers()).toEqual([['eve', AT_ONCE]])
  const list = () => (ask(ann, 'grabList', { type: VIDEO, page: 1 }) as { list: Account[] }).list
  expect(list()).toMatchObject([{ id: man.id, coin: 30 }])

  now += 29 * SECOND
  expect(ask(man, 'grabHeart', { type: VIDEO })).toBe(200)
  expect(ask(man, 'grabHeart', { type: VOICE }), 'he looks for a video match only').toBe(MATCH_OVER)
  now += 30 * SECOND
  expect(list()).toEqual([])
  expect(ask(man, 'grabHeart', { type: VIDEO })).toBe(MATCH_OVER)
})

test('a man who has lost his connection cannot be matched until he is back', () => {
  const mailbox = world.messages.mailbox(man.id)
  const take = { type: VIDEO, to_user_id: man.id }
  ask(man, 'grabMatch', { type: VIDEO })
  mailbox.heard = now
  now += 15 * SECOND
  expect(ask(ann, 'grabAnswer', take)).toBe(MATCH_TAKEN)
  mailbox.heard = now
  expect(ask(ann, 'grabAnswer', take)).toMatchObject({ from_user_id: man.id })
})

test.each<[string, () => unknown]>([
  ['he ends it', () => ask(man, 'grabClose', { type: VIDEO })],
  ['he opens a new window', () => world.calls.windowOpened(man, true)],
  ['his session ends', () => world.calls.leave(man)],
  [
    'a woman calls him',
    () => {
      world.intimacy.set(eve.id, man.id, unlocks.call)
      world.calls.place(eve, man, { type: VOICE, isInvitation: true })
    },
  ],
])("a man's search for a match ends when %s", (_, end) => {
  ask(man, 'grabMatch', { type: VIDEO })
  expect(world.matches.of(man)).toBe(VIDEO)
  end()
  expect(world.matches.of(man)).toBe(null)
})

test('a man is offered only women who can answer and are not in stealth', () => {
  person('hidden', { sex: FEMALE, open_stealth: ON })
  person('unchecked', { sex: FEMALE, real_name_auth: 0 })
  world.flips.offer(man)
  const names = (signals[0]!.data.list as Account[]).map(({ nickname }) => nickname)
  expect(names.toSorted()).toEqual(['ann', 'eve'])
})

test('a man who has used his coupon since he was offered a free call needs a new offer, with the price', () => {
  const dial = () => ask(man, 'videoFlipCall', { to_user_ids: String(ann.id) })
  man.free_speed_video_num = 1
  world.flips.offer(man)
  man.free_speed_video_num = 0
  expect(dial()).toBe(403)
  world.flips.offer(man)
  expect(dial()).toBe(200)
  expect(signals.flatMap(({ to, data }) => (to === 'man' ? [data.coin] : []))).toEqual([0, 30])
})

test('a man can call several suggested women at the same time, and the first who answers gets him', () => {
  const dial = (...women: Account[]) =>
    ask(man, 'videoFlipCall', { to_user_ids: women.map(({ id }) => id).join() })
  const answer = (woman: Account) => ask(woman, 'videoFlipAnswer', { to_user_id: String(man.id) })
  expect(dial(ann)).toBe(403)
  world.flips.offer(man)
  expect(signals).toMatchObject([{ to: 'man', type: 'video_flip_push_signal', data: { coin: 30 } }])
  man.coin = 29
  expect(dial(ann)).toBe(NOT_ENOUGH_COINS)
  man.coin = 30

  expect(dial(ann, person('stranger', { sex: FEMALE })), 'one of them was not offered').toBe(403)
  now += 10 * MINUTE
  expect(dial(ann), 'the offer has expired').toBe(403)
  world.flips.offer(man)
  expect(dial(ann)).toBe(200)
  expect(answer(eve), 'he has not called her').toBe(MATCH_TAKEN)
  now += 21 * SECOND
  expect(ask(man, 'videoFlipHeartBeat')).toBe(MATCH_OVER)
  expect(answer(ann), 'too late').toBe(MATCH_TAKEN)

  expect(dial(ann, eve)).toBe(200)
  expect(answer(eve)).toMatchObject({ from_user_id: man.id, to_user_id: eve.id })
  expect(answer(ann)).toBe(MATCH_TAKEN)
  expect(signals.filter(({ type }) => type === 'video_flip_answer_signal')).toHaveLength(2)
  world.intimacy.set(man.id, eve.id, 7.5)
  expect(ask(man, 'videoFlipMaleHistory'), 'the intimacy as a whole number').toMatchObject({
    list: [{ id: eve.id, exp: 7 }, { id: ann.id }],
  })
  expect(ask(ann, 'videoFlipFemaleHistory', { page: 1 })).toMatchObject({ list: [{ id: man.id }] })
})
