import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { FEMALE, MALE, VIDEO } from '@contract/codes'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '../account'
import { unlocks } from '../chat/intimacy'
import { World } from '../world'
import { SimulatedPeople } from './simulatedPeople'
import { Phones } from './phones'

/**
 * Replaces the program of `phone/main.ts`. It answers each offer with the `Owner` for whom it was started, and reports
 * that it is connected.
 */
const PHONE = `
process.on('message', ({ round }) => {
  process.send({ round, description: process.argv[2], candidate: null })
  process.send('connected')
})
process.on('disconnect', () => process.exit())
process.send('ready')
`
const folder = mkdtempSync(join(tmpdir(), 'phone-'))
const program = join(folder, 'phone.mjs')
writeFileSync(program, PHONE)

const pace = { read: [1e6, 1e6], type: [1e6, 1e6], greet: [1e6, 1e6], pickUp: [1, 1], talk: [200, 200] }

/** Processes take their time to start on a busy machine. */
const PATIENCE = { timeout: 5000 }

let world: World
let people: SimulatedPeople
let phones: Phones
let man: Account
let woman: Account

function open(path: string): void {
  world = new World()
  man = world.addAccount({ sex: MALE, new_flg: false, coin: 1000 })
  woman = world.addAccount({ sex: FEMALE, new_flg: false, always_online: true })
  world.messages.mailbox(man.id).heard = Date.now()
  world.intimacy.set(man.id, woman.id, unlocks.call)
  people = new SimulatedPeople(world, pace as never)
  phones = new Phones(world, path, people)
}

/** Sends the offer that the man's app makes after the call was answered. */
function offer(): void {
  const ids = { room_id: `${man.id}-${woman.id}`, stream_id: `${man.id}-${woman.id}` }
  world.rooms.pass(man, world.rooms.tokenFor(man), {
    ...ids,
    round: 1,
    description: 'offer',
    candidate: null,
  })
}

beforeEach(() => open(program))
afterEach(() => {
  phones.stop()
  people.stop()
})

test.each([
  ['answers a call', () => world.calls.place(man, woman, { type: VIDEO }).id],
  ['takes part in a match', () => world.calls.match(woman, man, VIDEO).id],
])('a simulated person %s, talks for a while and hangs up', async (_, begin) => {
  const pushed = vi.spyOn(world.messages.mailbox(man.id), 'push')
  const call = world.calls.find(begin(), man)
  await vi.waitFor(() => expect(call.answered).not.toBe(null), PATIENCE)
  offer()
  world.calls.keepAlive(man, call.placed.id)
  await vi.waitFor(() => expect(call.started).not.toBe(null), PATIENCE)
  const answer = pushed.mock.calls.find(([push]) => push === 'rtc')![1] as { signal: { description: string } }
  expect(JSON.parse(answer.signal.description)).toEqual({
    seed: woman.id,
    sex: FEMALE,
    isVideo: true,
    isCaller: false,
  })
  await vi.waitFor(() => expect(call.end).toMatchObject({ ending: 'hungUp', by: woman }), PATIENCE)
})

test('a simulated partner for a match is free and of the other sex; without working phones there is none', async () => {
  expect([await phones.partnerFor(man), await phones.partnerFor(woman)]).toEqual([woman, undefined])
  world.calls.match(man, woman, VIDEO)
  expect(await phones.partnerFor(man)).toBe(undefined)
  phones.stop()
  open(join(folder, 'missing.mjs'))
  expect(await phones.partnerFor(man)).toBe(undefined)
})
