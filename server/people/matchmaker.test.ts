import { FEMALE, MALE, VIDEO } from '@contract/codes'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SECOND } from '../time'
import { World } from '../world'
import { Matchmaker } from './matchmaker'
import { PACE } from './simulatedPeople'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each([
  ['man', MALE],
  ['woman', FEMALE],
])(
  'a %s gets a simulated partner, even if none was free or the connection was lost before',
  async (_, sex) => {
    const world = new World()
    const user = world.addAccount({ sex, new_flg: false, coin: 100 })
    const partner = world.addAccount({
      sex: sex === MALE ? FEMALE : MALE,
      new_flg: false,
      always_online: true,
    })
    const partnerFor = vi.fn(async () => partner as typeof partner | undefined)
    world.phones = { partnerFor } as never
    const matchmaker = new Matchmaker(world, { ...PACE, match: [SECOND, SECOND] })
    const search = () => (sex === MALE ? world.matches.match(user, VIDEO) : world.matches.wait(user, VIDEO))
    const isMatchedAfterSecond = async () => {
      await vi.advanceTimersByTimeAsync(SECOND)
      return world.calls.of(user)?.sides.includes(partner) ?? false
    }

    search()
    expect(await isMatchedAfterSecond(), 'the connection is lost').toBe(false)
    const mailbox = world.messages.mailbox(user.id)
    mailbox.open({ name: 'a', send() {}, close() {} }, null)
    mailbox.heard = Infinity
    partnerFor.mockResolvedValueOnce(undefined)
    expect(await isMatchedAfterSecond(), 'nobody is free').toBe(false)
    expect(await isMatchedAfterSecond()).toBe(true)

    world.calls.leave(user)
    search()
    world.matches.leave(user)
    expect(await isMatchedAfterSecond(), 'the user has given up').toBe(false)
    search()
    matchmaker.stop()
    expect(await isMatchedAfterSecond(), 'the server has stopped').toBe(false)
  },
)
