import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { dateText, MINUTE, SECOND } from '../time'
import type { World } from '../world'
import { type Days, doneBy, note } from './activity'

export interface Member {
  user: Account
  agent: Account
  since: number
  /** Activity that is stored nowhere else: the time online, and made-up activity from before the server started. */
  noted: Days
}

/** The agents, and their members. */
export class Agencies {
  readonly #agents = new Set<Account>()
  readonly #members = new Map<Account, Member>()

  constructor(private readonly world: World) {}

  appoint(user: Account): void {
    this.#agents.add(user)
  }

  /** The agent level that the app gets: 1 for agents, 0 for everybody else. */
  levelOf(user: Account): number {
    return this.#agents.has(user) ? 1 : 0
  }

  requireAgent(user: Account): void {
    if (!this.#agents.has(user)) throw new Refusal(403, '仅超级邀请人可以使用')
  }

  add(agent: Account, user: Account, since = this.world.now(), noted: Days = new Map()): void {
    this.#members.set(user, { user, agent, since, noted })
  }

  agentOf(user: Account): Account | undefined {
    const agent = this.#members.get(user)?.agent
    return agent?.is_gone ? undefined : agent
  }

  /** The newest members first. Contains those who have deleted their accounts, since their earnings still count. */
  membersOf(agent: Account): Member[] {
    return [...this.#members.values()].filter((member) => member.agent === agent).toReversed()
  }

  /** What a member has earned and done, by day, since joining the agent. */
  daysOf({ user, since, noted }: Member): Days {
    const days: Days = new Map(noted)
    for (const [day, part] of doneBy(this.world, user, since)) note(days, day, part)
    return days
  }

  /** Runs once a minute. Adds a minute to the online time of each member who is online, except simulated people. */
  tick(): void {
    const today = dateText(this.world.now())
    for (const { user, noted } of this.#members.values())
      if (!user.always_online && this.world.isOnline(user)) note(noted, today, { online: MINUTE / SECOND })
  }
}
