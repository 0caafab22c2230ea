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
import { Refusal } from './api/refusal'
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
  /** Whether the visited user has opened the list of visitors since the last visit. */
  isSeen: boolean
}

/**
 * All data of one running server. It is kept in memory, and lost when the server stops. Data about a person must be
 * deleted in `settings/deletion.ts`.
 */
export class World {
  readonly accounts = new Map<number, Account>()
  readonly sessions = new Sessions()
  readonly replies = new ReplyRooms((userId, token) => this.sessions.of(userId)?.token === token)
  readonly smsCodes = new SmsCodes()
  /** Codes of the simulated WeChat, with which the app signs in the owner of a WeChat identity. */
  readonly wxCodes = new Tickets()
  /** Tokens of the simulated carrier, with which the app signs in the owner of a phone number. */
  readonly carrierTokens = new Tickets()
  /** Tokens that prove that a user owns the present phone number, and so may change it. */
  readonly phoneTokens = new Tickets()
  readonly follows = new Links()
  readonly blocks = new Links()
  /** Links a user to each person to whom the user has ever written. */
  readonly greetings = new Links()
  /** Links a user to each person for whom the user appears offline. */
  readonly hidings = new Links()
  /** Links a user to each person whom the user watches: the user is told when that person comes online. */
  readonly watches = new Links()
  /** Limits how often others are told that a user has come online. */
  readonly arrivals = new RateLimit(1, MINUTE)
  /** Limits how often a user makes calls and looks for matches. */
  readonly rings = new RateLimit(20, MINUTE)
  /** Limits how often a user searches: trying all phone numbers would show whose they are. */
  readonly searches = new RateLimit(20, MINUTE)
  /** Limits how often a user sends reports and complaints: each stays open until a developer has decided it. */
  readonly reports = new RateLimit(10, 10 * MINUTE)
  /** Names that users have given to other people, by "user_person". */
  readonly remarks = new Map<string, string>()
  /** The phrases that users have saved, the newest first. */
  readonly commonWords = new Map<number, { id: number; content: string }[]>()
  /** The time until which a man gets an award for answering a woman, in seconds, by "man_woman". */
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
  /** Lets simulated people take part in calls. If it is null, they decline. */
  phones: Phones | null = null
  readonly uploads = new Uploads()
  readonly tasks = new Tasks(this)
  readonly checks = new Checks(this)
  /** Counts wrong passwords for ending teenager mode, by user. */
  readonly guardianTries = new WrongTries(5, true)
  /** Counts how often each kind of personal data was used. */
  readonly collected = new Collected(() => this.now())
  /** The newest version of the app. `version` is its build number, or 0 if no version was announced. */
  newestVersion: Pick<VersionRsp, 'version' | 'desc' | 'is_force'> = {
    version: 0,
    desc: null,
    is_force: null,
  }
  /** Visited user -> visitor -> visits. */
  readonly visits = new Map<number, Map<number, Visits>>()

  /** How many people `addPeople` has made. */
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

  /**
   * The users that others can find in lists, posts, search and greetings. `accounts` has others, too, such as deleted
   * ones.
   */
  get everybody(): Account[] {
    return [...this.accounts.values()].filter(isThere)
  }

  /** Whether this user may be suggested to strangers. */
  isRecommended(account: Account): boolean {
    return isThere(account) && !isOfficial(account) && !isInStealth(account, this.now())
  }

  findAccount(matches: (account: Account) => boolean): Account | undefined {
    return [...this.accounts.values()].find(matches)
  }

  /** The account with this id. Undefined for other spellings of an id, such as "07" for 7. */
  accountNamed(name: string): Account | undefined {
    const account = this.accounts.get(Number(name))
    return account && String(account.id) === name ? account : undefined
  }

  isOnline(account: Account): boolean {
    return account.always_online || this.messages.mailbox(account.id).isPresent(this.now())
  }

  /** Whether a call would reach the user now. */
  isListening(account: Account): boolean {
    return account.always_online || this.messages.mailbox(account.id).isListening(this.now())
  }

  /** Whether `account` is online, as far as `viewer` may know. */
  isOnlineFor(viewer: Account, account: Account): boolean {
    return this.isOnline(account) && !this.hidings.has(account.id, viewer.id)
  }

  /**
   * Sends a signal to a user through the message service. Also stores what the signal offers or changes: see `notes` in
   * `im/signals.ts`.
   */
  readonly signal: Messages['signal'] = (userId, type, payload, msg) =>
    this.messages.signal(userId, type, payload, msg)

  /** Tells the user's app that the balance has changed, so that it reads the new one. */
  tellBalance(userId: number): void {
    this.signal(userId, 'user_change_signal', { type: Changed.BALANCE, data: { reset: 1 } })
  }

  areApart(one: Account, other: Account): boolean {
    return this.blocks.has(one.id, other.id) || this.blocks.has(other.id, one.id)
  }

  /** Fails if one of the two has blocked the other. The one who is blocked does not read why. */
  checkApart(me: Account, other: Account, action: string, code = 403): void {
    if (this.blocks.has(me.id, other.id)) throw new Refusal(code, `你已拉黑对方，解除后才能${action}`)
    if (this.blocks.has(other.id, me.id)) throw new Refusal(code, `暂时无法${action}`)
  }

  /** Ends the user's searches for a match, and the wait for calls. */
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
