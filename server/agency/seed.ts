import { FEMALE, PASSED } from '@contract/codes'
import { type Account, isOfficial } from '../account'
import { chance } from '../people/random'
import { addPeople } from '../people/seed'
import { DAY, dateText } from '../time'
import type { World } from '../world'
import { type Activity, type Days, sum } from './activity'

/** The phone number of the agent who exists when the server starts. */
export const AGENT_PHONE = '13900000088'

const MOST_MEMBERS = 32
/** About how many days ago the first and the last member joined. */
const DAYS = [70, 12] as const

/** Adds an agent, whose members have been earning points for some weeks. */
export function addAgent(world: World): void {
  const users = [...world.accounts.values()].filter(
    (user) => user.sex === FEMALE && user.real_name_auth === PASSED && !isOfficial(user),
  )
  const agent = addWoman(world)
  Object.assign(agent, {
    phone: AGENT_PHONE,
    always_online: false,
    real_person_auth: PASSED,
    real_name_auth: PASSED,
  })
  for (const check of ['real_certification', 'real_name'] as const) world.tasks.diary.note(agent.id, check, 1)
  world.agencies.appoint(agent)
  const [longest, shortest] = DAYS
  for (const [index, user] of users.slice(0, MOST_MEMBERS).entries()) {
    const days = Math.round(longest - ((longest - shortest) * index) / MOST_MEMBERS)
    const since = world.now() - days * DAY
    user.registered = Math.min(user.registered, since)
    world.agencies.add(agent, user, since, history(world, user, days))
  }
}

function addWoman(world: World): Account {
  const [person] = addPeople(world, 1)
  return person!.sex === FEMALE ? person! : addWoman(world)
}

function history(world: World, user: Account, length: number): Days {
  const days: Days = new Map()
  const last = dateText(user.always_online ? world.now() : user.seen)
  for (let ago = 0; ago <= length; ago++) {
    const time = world.now() - ago * DAY
    const seed = user.id * 1000 + Math.floor(time / DAY)
    // Everybody stays away on some days.
    if (dateText(time) > last || chance(seed, 1) < 0.2) continue
    // Today is not over yet.
    const share = ago === 0 ? new Date(time).getHours() / 24 : 1
    days.set(dateText(time), dayOf(seed, share * (0.3 + chance(user.id, 90))))
  }
  return days
}

function dayOf(seed: number, zeal: number): Activity {
  const upTo = (purpose: number, most: number) => Math.round(chance(seed, purpose) * most * zeal)
  const now = (purpose: number, share: number) => (chance(seed, purpose) < share ? 1 : 0)
  const [received, callsReceived, callsPlaced] = [upTo(2, 90), upTo(3, 9), upTo(4, 3)]
  const answered = Math.round(received * (0.6 + 0.4 * chance(seed, 5)))
  const callsAnswered = Math.round(callsReceived * (0.5 + 0.5 * chance(seed, 6)))
  const calls = callsAnswered + callsPlaced
  return sum([
    {
      message: answered / 2,
      video: now(7, 0.6) * calls * (15 + upTo(8, 60)),
      voice: now(9, 0.5) * calls * (10 + upTo(10, 30)),
      gift: now(11, 0.4) * upTo(12, 500),
      ownedGift: now(13, 0.15) * upTo(14, 60),
      extra: now(15, 0.3) * upTo(16, 30),
      greetings: upTo(17, 12),
      online: upTo(18, 5 * 3600),
      received,
      answered,
      answerTime: answered * (10 + upTo(19, 90)),
      callsReceived,
      callsAnswered,
      callsRejected: Math.floor((callsReceived - callsAnswered) / 2),
      callsPlaced,
      calls,
      callTime: calls * (60 + upTo(20, 300)),
    },
  ])
}
