import { Changed } from '@contract/codes'
import type { VersionRsp } from '@contract/records/config'
import type { UserStatisticInfo } from '@contract/records/user'
import { type Account, isInStealth, isOfficial, isThere, newAccount } from './account'
import { Agencies } from './agency/agencies'
import { Applications } from './agency/applications'
import { ReplyRooms } from './api/replies'
import { Calls } from './call/calls'
import { Rooms } from './call/rooms'
import { Dramas } from './drama/dramas'
import { Posts } from './feed/posts'
import { Gifts } from './gifts/gifts'
import { Knapsack } from './gifts/knapsack'
import { Wardrobe } from './mall/wardrobe'
import { Demands } from './wallet/demands'
import { Given } from './wallet/given'
import { CoinPool } from './earnings/coinPool'
import { Exchanges } from './earnings/exchanges'
import { Ledger } from './wallet/ledger'
import { Orders } from './wallet/orders'
import { Intimacy } from './chat/intimacy'
import { Guards } from './relations/guards'
import { Links } from './relations/links'
import { tellOfGuard } from './relations/notices'
import { Flips } from './match/flips'
import { Matches } from './match/matches'
import { Wall } from './match/wall/wall'
import { Messages } from './im/messages'
import { RateLimit } from './api/rateLimit'
import { Sending } from './im/sending'
import type { Phones } from './people/phones'
import { Reviews } from './reviews'
import { Sessions } from './login/sessions'
import { SmsCodes } from './login/smsCodes'
import { Tickets } from './login/tickets'
import { WrongTries } from './login/wrongTries'
import { Collected } from './settings/collected'
import { Tasks } from './tasks/tasks'
import { MINUTE } from './time'
import { Trials } from './chat/trials'
import { Uploads } from './media/uploads'
import { Checks } from './verify/checks'

interface Visits {
  times: number
  last: number
  /** The one who was visited has looked at his visitors since. */
  isSeen: boolean
}

/**
 * All that one running server knows. It lives in memory and ends with the server. Whatever is kept here of a person is
 * forgotten in `settings/deletion.ts`.
 */
export class World {
  readonly accounts = new Map<number, Account>()
  readonly sessions = new Sessions()
  readonly replies = new ReplyRooms((userId, token) => this.sessions.of(userId)?.token === token)
  readonly smsCodes = new SmsCodes()
  /** Codes of the WeChat stand-in, each for an identity. */
  readonly wxCodes = new Tickets()
  /** Tokens of the simulated carrier, each for a phone number. */
  readonly carrierTokens = new Tickets()
  /** Each for a number that its owner has just proven, before he changes it. */
  readonly phoneTokens = new Tickets()
  readonly follows = new Links()
  readonly blocks = new Links()
  readonly greetings = new Links()
  /** Whoever hides from somebody is offline for him. */
  readonly hidings = new Links()
  /** Who wants to be told when somebody comes online. */
  readonly watches = new Links()
  /** How often somebody is told that the same person has come online. */
  readonly arrivals = new RateLimit(1, MINUTE)
  /** How often somebody calls others, or invites them to call. */
  readonly rings = new RateLimit(20, MINUTE)
  /** How often somebody searches: trying all phone numbers would tell whose they are. */
  readonly searches = new RateLimit(20, MINUTE)
  /** How often somebody reports others or complains: each case stays until it has been looked at. */
  readonly reports = new RateLimit(10, 10 * MINUTE)
  /** Own names for others, by "user_other". */
  readonly remarks = new Map<string, string>()
  /** The phrases that users have saved, the newest first. */
  readonly commonWords = new Map<number, { id: number; content: string }[]>()
  /** Until when a man gets a reward for an answer to a woman, in seconds, by "man_woman". */
  readonly replyAwards = new Map<string, number>()
  readonly trials = new Trials()
  readonly reviews = new Reviews()
  readonly posts = new Posts()
  readonly dramas = new Dramas(this)
  readonly ledger = new Ledger(
    () => this.now(),
    (account) => this.calls.pointsInDoubt(account),
  )
  readonly given = new Given()
  readonly orders = new Orders(this)
  readonly exchanges = new Exchanges(this)
  readonly pool: CoinPool
  readonly agencies = new Agencies(this)
  readonly applications = new Applications(this)
  readonly demands = new Demands(this)
  readonly knapsack = new Knapsack()
  readonly gifts = new Gifts(this)
  readonly wardrobe = new Wardrobe(this)
  readonly guards = new Guards(
    () => this.now(),
    (guard, guarded) => tellOfGuard(this, guard, guarded),
  )
  readonly intimacy = new Intimacy(this)
  readonly messages = new Messages(this)
  readonly sending = new Sending(this)
  readonly calls = new Calls(this)
  readonly rooms = new Rooms(this)
  readonly matches = new Matches(this)
  readonly flips = new Flips(this)
  readonly wall = new Wall(this)
  /** Through which people without a window take part in calls; null where they decline. */
  phones: Phones | null = null
  readonly uploads = new Uploads()
  readonly tasks = new Tasks(this)
  readonly checks = new Checks(this)
  /** Wrong passwords of guardians, by the user. */
  readonly guardianTries = new WrongTries(5, true)
  /** How often which personal data were used. */
  readonly collected = new Collected(() => this.now())
  /** The newest app, by its build number; 0 while none is announced. */
  newestVersion: Pick<VersionRsp, 'version' | 'desc' | 'is_force'> = {
    version: 0,
    desc: null,
    is_force: null,
  }
  /** Visited user -> visitor -> visits. */
  readonly visits = new Map<number, Map<number, Visits>>()

  /** How many people were added without a sign-up. */
  seeded = 0

  #nextId = 1001

  constructor(
    readonly now: () => number = Date.now,
    readonly log: (line: string) => void = () => {},
  ) {
    this.pool = new CoinPool(this)
  }

  addAccount(known: Partial<Account>): Account {
    const account = newAccount(this.#nextId++, this.now(), known)
    this.accounts.set(account.id, account)
    return account
  }

  /** Whom lists, the square, the search and greetings know. The accounts hold others, too. */
  get everybody(): Account[] {
    return [...this.accounts.values()].filter(isThere)
  }

  /** Whether people who do not look for this user are shown him. */
  isRecommended(account: Account): boolean {
    return isThere(account) && !isOfficial(account) && !isInStealth(account, this.now())
  }

  findAccount(matches: (account: Account) => boolean): Account | undefined {
    return [...this.accounts.values()].find(matches)
  }

  /** Whom the message service calls so: an id has one way to be written. */
  accountNamed(name: string): Account | undefined {
    const account = this.accounts.get(Number(name))
    return account && String(account.id) === name ? account : undefined
  }

  isOnline(account: Account): boolean {
    return account.always_online || this.messages.mailbox(account.id).isPresent(this.now())
  }

  /** Whether a call that begins now finds him. */
  isListening(account: Account): boolean {
    return account.always_online || this.messages.mailbox(account.id).isListening(this.now())
  }

  /** As this viewer gets to see it. */
  isOnlineFor(viewer: Account, account: Account): boolean {
    return this.isOnline(account) && !this.hidings.has(account.id, viewer.id)
  }

  /** Tells a user something through the message service, and notes here what he may do from then on. */
  readonly signal: Messages['signal'] = (userId, type, payload, msg) =>
    this.messages.signal(userId, type, payload, msg)

  /** What a user owns has changed: the app reads it anew. */
  tellBalance(userId: number): void {
    this.signal(userId, 'user_change_signal', { type: Changed.BALANCE, data: { reset: 1 } })
  }

  areApart(one: Account, other: Account): boolean {
    return this.blocks.has(one.id, other.id) || this.blocks.has(other.id, one.id)
  }

  /** Nobody is to find this user any more. */
  stopMatching(user: Account): void {
    this.matches.leave(user)
    this.flips.leave(user)
    this.wall.leave(user)
  }

  visit(visitor: Account, visited: Account): void {
    let visitors = this.visits.get(visited.id)
    if (!visitors) this.visits.set(visited.id, (visitors = new Map()))
    const times = (visitors.get(visitor.id)?.times ?? 0) + 1
    visitors.set(visitor.id, { times, last: this.now(), isSeen: false })
  }

  countersOf({ id, dynamic_num }: Account): UserStatisticInfo {
    const following = this.follows.from(id)
    const fans = this.follows.to(id)
    const friend = [...following].filter((other) => fans.has(other)).length
    return { fans: fans.size, friend, follow: following.size, dynamic_num }
  }
}
