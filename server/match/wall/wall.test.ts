import { CallCategory, FEMALE, MALE, VIDEO, VOICE } from '@contract/codes'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '../../account'
import { unlocks } from '../../chat/intimacy'
import { SECOND } from '../../time'
import { World } from '../../world'
import { wall as handlers } from './handlers'

const { WALL, OFFER } = CallCategory

let now: number
let world: World
let man: Account
let woman: Account

const cover = {
  id: 1,
  category: 4,
  resource: 'a.mp4',
  cover_resource: 'a.webp',
  size: '0.56',
  status: 2,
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
    real_name_auth: 2,
    vidp: 60,
    appovidp: 25,
    media: [{ ...cover }],
  })
})

const call = (category: number) => world.calls.place(man, woman, { type: VIDEO, category })

test.each([
  ['an ordinary call', 1, {}, { coin: 60, free: false }],
  ['one from the wall', WALL, {}, { coin: 25, free: false }],
  ['one from the wall with a free call', WALL, { free_appo_call_num: 1 }, { coin: 25, free: true }],
  ['ordinary coupons do not count there', WALL, { free_call_video_num: 1 }, { coin: 25, free: false }],
  ['a free call without coins', WALL, { free_appo_call_num: 1, coin: 0 }, { coin: 25, free: true }],
])('%s', (_, category, purse, price) => {
  Object.assign(man, purse)
  world.intimacy.set(man.id, woman.id, unlocks.call)
  expect(call(category)).toMatchObject(price)
})

test('strangers meet only where he calls from the wall, and by video', () => {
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
  ['too few coins', WALL, () => (man.coin = 24)],
  ['her video is still being looked at', WALL, () => (woman.media[0]!.status = 1)],
  ['she has closed the quick matches', WALL, () => (woman.open_appo = 2)],
  ['nobody has offered her', OFFER, () => {}],
  [
    'the offer is old',
    OFFER,
    () => (world.wall.noteOffer(man.id, { id: woman.id, coin: 5, free: 0 }), (now += 601 * SECOND)),
  ],
  ['somebody else was offered', OFFER, () => world.wall.noteOffer(man.id, { id: 7, coin: 5, free: 0 })],
  ['the free call is spent', OFFER, () => world.wall.noteOffer(man.id, { id: woman.id, coin: 5, free: 1 })],
])('no call: %s', (_, category, prepare) => {
  prepare()
  expect(() => call(category)).toThrow()
  expect(world.calls.of(woman)).toBeUndefined()
})

test('the wall and its offers name what a call costs', () => {
  world.wall.wait(woman)
  const { list } = handlers.appoList({ world, me: man, address: '' })
  world.wall.offer(man)
  expect([list[0]!.user_vidp, call(OFFER).coin]).toEqual([25, 25])
})

test('whoever has switched the quick matches off gets no offers', () => {
  const signal = vi.spyOn(world, 'signal')
  world.wall.wait(woman)
  man.open_appo = 2
  world.wall.offer(man)
  expect(signal).not.toHaveBeenCalled()
  man.open_appo = 1
  world.wall.offer(man)
  expect(signal).toHaveBeenCalledOnce()
})

test('an offered call costs what the offer says', () => {
  world.wall.noteOffer(man.id, { id: woman.id, coin: 5, free: 0 })
  world.wall.noteOffer(man.id, { id: 7, coin: 9, free: 0 })
  expect(call(OFFER).coin).toBe(5)
})

test('who waits comes first, until she is silent for 30 s or has a call', () => {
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
  ['without a checked name', { real_name_auth: 0 }],
  ['without an approved video', { media: [] }],
  ['with the quick matches closed', { open_appo: 2 }],
])('no wait %s', (_, state) => {
  Object.assign(woman, state)
  expect(() => world.wall.wait(woman)).toThrow()
})
