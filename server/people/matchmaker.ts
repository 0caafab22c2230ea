import { type CallType, FEMALE, MALE, ON, VIDEO, VOICE } from '@contract/codes'
import type { Account } from '../account'
import { dateText, SECOND } from '../time'
import type { World } from '../world'
import { isSimulated, keepRich, later, type Pace } from './simulatedPeople'
import { tryTo } from './phones'
import { sample } from './random'

const SUGGESTED = 6
/** How much longer simulated people wait if users are online who could answer first. */
const OTHERS_FIRST = 10 * SECOND

/** Lets simulated people take part in matches, and suggests them to users who are online. */
export class Matchmaker {
  /** Timers: the next round of each kind, and the next visit to each user who waits for a match. */
  readonly #rounds = new Map<string | Account, NodeJS.Timeout>()
  /** The day on which each user last got the suggestions of the day, as text. */
  readonly #suggested = new Map<Account, string>()

  constructor(
    private readonly world: World,
    private readonly pace: Pace,
  ) {
    world.matches.onWait = (user, type) => this.#follow(user, type)
    world.flips.onRing = (woman, man) => this.#ring(woman, man)
    this.#again('wait', () => this.#sendMan())
    this.#again('offer', () => this.#offerSomebody())
    this.#again('news', () => this.#connectOthers())
  }

  stop(): void {
    for (const round of this.#rounds.values()) clearTimeout(round)
  }

  /** Ends a wait for a match after some time: a user gets a simulated partner, and a simulated person gives up. */
  #follow(user: Account, type: CallType): void {
    const { matches } = this.world
    if (isSimulated(user)) return void later(this.pace.stay, () => matches.close(user, type))
    clearTimeout(this.#rounds.get(user))
    const visit = this.#after(this.pace.match, user, () => {
      if (matches.of(user) !== type) return
      this.#follow(user, type) // tries again if nobody is free now, or if the user has lost the connection
      void this.#comeTo(user, type)
    })
    this.#rounds.set(user, visit)
  }

  async #comeTo(user: Account, type: CallType): Promise<void> {
    const { matches, phones } = this.world
    const partner = await phones?.partnerFor(user)
    if (!partner || matches.of(user) !== type || !this.world.isListening(user)) return
    tryTo(() => {
      if (user.sex === MALE) return matches.answer(partner, user, type)
      keepRich(partner)
      return this.world.calls.match(partner, user, type)
    })
  }

  #ring(woman: Account, man: Account): void {
    if (!isSimulated(woman)) return
    this.#after(this.pace.pickUp, man, async () => {
      if (await this.world.phones?.areWorking()) tryTo(() => this.world.flips.answer(woman, man))
    })
  }

  /** Lets a simulated man look for a random match, if a woman has the app open. She may then accept him. */
  async #sendMan(): Promise<void> {
    const { phones, matches } = this.world
    const somebody = this.#here().find(({ sex }) => sex === FEMALE)
    const man = somebody && (await phones?.partnerFor(somebody))
    if (!man || matches.of(man) !== null) return
    keepRich(man)
    tryTo(() => matches.match(man, Math.random() < 0.6 ? VIDEO : VOICE))
  }

  async #offerSomebody(): Promise<void> {
    const { calls, matches, flips, wall, phones } = this.world
    const free = this.#here().filter((user) => !calls.of(user) && matches.of(user) === null)
    const [user] = sample(free, 1)
    if (!user) return
    const today = dateText(this.world.now())
    if (this.#suggested.get(user) !== today && user.open_daily_wiring === ON) {
      this.#suggested.set(user, today)
      suggestPeople(this.world, user)
    } else if (user.sex === MALE && (await phones?.areWorking())) {
      if (user.open_rob_chat === ON && Math.random() < 0.5) flips.offer(user)
      else wall.offer(user)
    }
  }

  /** Announces a made-up call between two simulated people on the wall of videos. */
  async #connectOthers(): Promise<void> {
    const people = [...this.world.accounts.values()].filter(isSimulated)
    const [man] = sample(people, people.length).filter(({ sex }) => sex === MALE)
    const [woman] = sample(people, people.length).filter((one) => this.world.wall.shows(one))
    if (man && woman) this.world.wall.announce(man, woman)
  }

  /** Runs `act` after a while. This takes longer if other users are online who could meet `user` first. */
  #after([from, to]: [number, number], user: Account, act: () => void): NodeJS.Timeout {
    const head = this.#here().some(({ sex }) => sex !== user.sex) ? OTHERS_FIRST : 0
    return later([from + head, to + head], act)
  }

  /** The users whose app is open. */
  #here(): Account[] {
    const { everybody, messages } = this.world
    return everybody.filter(({ id }) => messages.mailbox(id).window !== null)
  }

  #again(what: 'wait' | 'offer' | 'news', act: () => Promise<void>): void {
    const round = later(this.pace[what], () => {
      void act()
      this.#again(what, act)
    })
    this.#rounds.set(what, round)
  }
}

/** Shows a user the popup with the suggested people of the day. */
export function suggestPeople(world: World, user: Account): void {
  const strangers = [...world.accounts.values()].filter(
    (one) =>
      isSimulated(one) &&
      one.sex !== user.sex &&
      one.open_daily_wiring === ON &&
      !world.greetings.has(user.id, one.id) &&
      !world.areApart(one, user),
  )
  const people = sample(strangers, SUGGESTED)
  const list = Object.fromEntries(people.map((one, index) => [index, { ...one, select: 0 }]))
  if (people.length > 0) world.signal(user.id, 'daily_wiring', { list })
}
