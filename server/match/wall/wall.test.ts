import {
  CallCategory,
  FEMALE,
  MALE,
  MediaCategory,
  OFF,
  ON,
  PASSED,
  REVIEWING,
  VIDEO,
  VOICE,
} from '@contract/codes'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '../../account'
import { unlocks } from '../../chat/intimacy'
import { SECOND } from '../../time'
import { World } from '../../world'
import { OFFER_LASTS } from '../flips'
import { wall as handlers } from './handlers'

const { WALL, OFFER } = CallCategory

let now: number
let world: World
let man: Account
let woman: Account

const cover = {
  id: 1,
  category: MediaCategory.COVER_VIDEO,
  resource: 'a.mp4',
  cover_resource: 'a.webp',
  size: '0.56',
  status: PASSED,
  reason: null,
}

beforeEach(() => {
  now = Date.parse('2026-05-01T12:00')
  world = new World(() => now)
  vi.spyOn(world, 'isListening').mockReturnValue(true)
  man = world.addAccount({ sex: MALE, new_flg: false, coin: 100 })
  woman = world.addAccount({
    sex: FEMALE,
    new_flg: false,
    real_name_auth: PASSED,
    vidp: 60,
    appovidp: 25,
    media: [{ ...cover }],
  })
})

const call = (category: number) => world.calls.place(man, woman, { type: VIDEO, category })

test.each([
  ['an ordinary call has the ordinary price', CallCategory.ORDINARY, {}, { coin: 60, free: false }],
  ['a call from the wall has the price of the wall', WALL, {}, { coin: 25, free: false }],
  [
    'a call from the wall can use a free call of the wall',
    WALL,
    { free_appo_call_num: 1 },
    { coin: 25, free: true },
  ],
  [
    'a call from the wall cannot use an ordinary coupon',
    WALL,
    { free_call_video_num: 1 },
    { coin: 25, free: false },
  ],
  [
    'a free call from the wall needs no coins',
    WALL,
    { free_appo_call_num: 1, coin: 0 },
    { coin: 25, free: true },
  ],
])('%s', (_, category, purse, price) => {
  Object.assign(man, purse)
  world.intimacy.set(man.id, woman.id, unlocks.call)
  expect(call(category)).toMatchObject(price)
})

test('strangers can talk only if the man makes a video call from the wall', () => {
  const { calls, intimacy } = world
  const attempts = [
    () => call(CallCategory.ORDINARY),
    () => calls.place(man, woman, { type: VOICE, category: WALL }),
    () => calls.place(woman, man, { type: VIDEO, category: WALL, isInvitation: true }),
  ]
  for (const attempt of attempts) expect(attempt).toThrow('倾诉值不够')
  intimacy.set(man.id, woman.id, unlocks.call)
  for (const attempt of attempts) {
    expect(attempt).not.toThrow()
    calls.leave(man)
  }
})

test.each([
  ['he has too few coins', WALL, () => (man.coin = 24)],
  ['her video is still under review', WALL, () => (woman.media[0]!.status = REVIEWING)],
  ['she has turned quick matches off', WALL, () => (woman.open_appo = OFF)],
  ['no woman was offered to him', OFFER, () => {}],
  [
    'the offer has expired',
    OFFER,
    () => (world.wall.noteOffer(man.id, { id: woman.id, coin: 5, free: 0 }), (now += OFFER_LASTS + SECOND)),
  ],
  [
    'another woman was offered to him',
    OFFER,
    () => world.wall.noteOffer(man.id, { id: 7, coin: 5, free: 0 }),
  ],
  [
    'the offered free call was already used',
    OFFER,
    () => world.wall.noteOffer(man.id, { id: woman.id, coin: 5, free: 1 }),
  ],
])('a man cannot call a stranger if %s', (_, category, prepare) => {
  prepare()
  expect(() => call(category)).toThrow()
  expect(world.calls.of(woman)).toBeUndefined()
})

test('the wall and its offers show the real price of a call', () => {
  world.wall.wait(woman)
  const { list } = handlers.appoList({ world, me: man, address: '' })
  world.wall.offer(man)
  expect([list[0]!.user_vidp, call(OFFER).coin]).toEqual([25, 25])
})

test('a man who has turned quick matches off gets no offers', () => {
  const signal = vi.spyOn(world, 'signal')
  world.wall.wait(woman)
  man.open_appo = OFF
  world.wall.offer(man)
  expect(signal).not.toHaveBeenCalled()
  man.open_appo = ON
  world.wall.offer(man)
  expect(signal).toHaveBeenCalledOnce()
})

test('a call from an offer has the price of the offer', () => {
  world.wall.noteOffer(man.id, { id: woman.id, coin: 5, free: 0 })
  world.wall.noteOffer(man.id, { id: 7, coin: 9, free: 0 })
  expect(call(OFFER).coin).toBe(5)
})

test('women who wait for calls come first, until they are silent for 30 seconds or have a call', () => {
  const others = [1, 2].map((id) =>
    world.addAccount({ sex: FEMALE, new_flg: false, media: [{ ...cover, id }] }),
  )
  world.wall.wait(woman)
  expect(world.wall.batchFor(man)[0]).toBe(woman)
  expect(new Set(world.wall.batchFor(man))).toEqual(new Set([woman, ...others]))
  now += 29 * SECOND
  expect(world.wall.isWaiting(woman)).toBe(true)
  now += SECOND
  expect(world.wall.isWaiting(woman)).toBe(false)
  world.wall.wait(woman)
  call(WALL)
  expect(world.wall.isWaiting(woman)).toBe(false)
})

test.each([
  ['without a name check', { real_name_auth: 0 }, '实名认证'],
  ['without an approved video', { media: [] }, '速配视频认证'],
  ['with quick matches turned off', { open_appo: OFF }, '开启速配'],
  ['in stealth', { open_stealth: ON }, '关闭隐身'],
])('a woman cannot wait for calls from the wall %s, and reads why', (_, state, reason) => {
  Object.assign(woman, state)
  expect(() => world.wall.wait(woman)).toThrow(reason)
})
