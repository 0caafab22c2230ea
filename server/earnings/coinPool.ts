import { FEMALE } from '@contract/codes'
import type { CoinPoolRankItem, CoinPoolRsp } from '@contract/records/tasks'
import { type Account, isOfficial, isSeeded } from '../account'
import { pageOf } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { sample } from '../people/random'
import { fromMonday, SECOND } from '../time'
import type { LedgerRow } from '../wallet/ledger'
import { isRecharge } from '../wallet/orders'
import type { World } from '../world'
import { chancesFor, conditions, SUCCESS, type Standing, type Unit } from './poolRules'

/** What each pool holds when its week begins. */
const POURED: Record<Unit, number> = { coin: 10_000, score: 5000 }
/** Each pool grows by this part of the coins spent on calls and gifts, or of the points earned with them. */
const PART = 0.05
const FEEDING: LedgerRow['purpose'][] = ['video', 'voice', 'gift', 'ownedGift']
/** What counts towards a user's shares: for women, also the points for answered messages. */
const COUNTING: typeof FEEDING = [...FEEDING, 'message']
/** The smallest and the largest share of a pool. */
const SHARES = [0.01, 0.03] as const
const GUESTS = 36
const PAGE = 10

interface Span {
  from: number
  until: number
}

interface Pool {
  total: number
  left: number
  /** The newest first. */
  winners: { user: Account; num: number }[]
}

/** A week that is over, and when its pools are shared out. */
interface Round extends Span {
  opens: number
  closes: number
  pools: Record<Unit, Pool>
  /** User -> shares taken. */
  taken: Map<Account, number>
  hasBegun: boolean
}

export const unitOf = ({ sex }: Account): Unit => (sex === FEMALE ? 'score' : 'coin')

/**
 * The weekly pools: points for women, coins for everybody else. They fill for a week, and are shared from noon of the
 * next Monday to noon of Thursday.
 */
export class CoinPool {
  /** When the running week began. */
  #start: number
  #round: Round

  constructor(private readonly world: World) {
    this.#start = fromMonday(world.now(), 0)
    this.#round = this.#close(fromMonday(world.now(), -7), this.#start)
  }

  /** Closes the weeks that are over. When it is time (`opens`), lets users take shares of last week's pools. */
  tick(): void {
    const now = this.world.now()
    for (let monday = fromMonday(this.#start, 7); monday <= now; monday = fromMonday(monday, 7)) {
      this.#round = this.#close(this.#start, monday)
      this.#start = monday
    }
    if (!this.#round.hasBegun && this.#round.opens <= now) this.#begin()
  }

  /** For `/dev`: ends the current week now, and opens its pools immediately. */
  open(): void {
    this.tick()
    const now = this.world.now()
    // The app gets this time in whole seconds.
    const opens = now - (now % SECOND)
    this.#round = { ...this.#close(this.#start, now), opens, closes: fromMonday(now, 10, 12) }
    this.#start = now
    this.#begin()
  }

  stateFor(user: Account): CoinPoolRsp {
    this.tick()
    const { opens, closes, pools, taken } = this.#round
    const unit = unitOf(user)
    const left = this.#chancesOf(user)
    const { volume, recharge, invited } = this.#standingOf(user, this.#running)
    const { volume: byVolume, recharge: byRecharge, invite: byInvite } = conditions[unit]
    return {
      num: this.#totalOf(unit, this.#running),
      last_num: pools[unit].total,
      rank_list: this.winnersOn(user, 1),
      open_carve_up: opens / SECOND,
      close_carve_up: closes / SECOND,
      carve_up_num: left,
      can_carve_up: left > 0 ? 1 : taken.has(user) ? 2 : 0,
      rule_desc: [
        POURED[unit],
        `${PART * 100}%`,
        `${PART * 100}%`,
        byVolume[0]!.num,
        byRecharge[0]!.num,
        byInvite[0]?.num ?? '',
        invited,
        recharge,
        volume,
      ].map(String),
      reward_config: byVolume,
      recharge_config: byRecharge,
      invite_config: byInvite.length > 0 ? byInvite : null,
      success_condition: SUCCESS,
    }
  }

  winnersOn(user: Account, page: number): CoinPoolRankItem[] {
    const { winners } = this.#round.pools[unitOf(user)]
    return pageOf(winners, page, PAGE).map(({ user: { id, nickname, avatar }, num }) => ({
      num,
      id,
      nickname,
      avatar,
    }))
  }

  /** Gives the user a share and returns its amount, which is 0 if the pool is empty. */
  carve(user: Account): number {
    this.tick()
    const { opens, closes } = this.#round
    const now = this.world.now()
    if (now < opens) throw new Refusal(400, '金库还没有开启，请在开启后再来瓜分')
    if (now >= closes) throw new Refusal(400, '本周金库已关闭，下周一再来瓜分吧')
    if (this.#chancesOf(user) < 1) throw new Refusal(400, '本周没有瓜分次数了')
    return this.#share(user)
  }

  get #running(): Span {
    return { from: this.#start, until: Infinity }
  }

  #close(from: number, until: number): Round {
    const pool = (unit: Unit): Pool => {
      const total = this.#totalOf(unit, { from, until })
      return { total, left: total, winners: [] }
    }
    return {
      from,
      until,
      opens: fromMonday(until, 0, 12),
      closes: fromMonday(until, 3, 12),
      pools: { coin: pool('coin'), score: pool('score') },
      taken: new Map(),
      hasBegun: false,
    }
  }

  /**
   * Opens the pools. Some seeded people take shares first. Then the users are informed, unless the pools have already
   * closed.
   */
  #begin(): void {
    this.#round.hasBegun = true
    const all = [...this.world.accounts.values()]
    for (const user of sample(all.filter(isSeeded), GUESTS)) this.#share(user)
    if (this.world.now() >= this.#round.closes) return
    for (const user of all)
      if (!isSeeded(user) && !isOfficial(user) && !user.new_flg)
        this.world.signal(user.id, 'treasury_remind', {
          title: '金库开启啦',
          content: '上周的金库已经开启，[先到先得]，快来看看你有几次瓜分机会吧',
          jump_desc: '去瓜分',
          jump_type: 1,
          jump_router: 'TREASURY',
        })
  }

  #share(user: Account): number {
    const { pools, taken } = this.#round
    const unit = unitOf(user)
    const pool = pools[unit]
    const [least, most] = SHARES
    const part = least + (most - least) * Math.random()
    const num = Math.min(pool.left, Math.ceil(pool.total * part))
    taken.set(user, (taken.get(user) ?? 0) + 1)
    pool.left -= num
    if (num === 0) return 0
    this.world.ledger.change(user, { [unit]: num }, '瓜分[上周金库]')
    pool.winners.unshift({ user, num })
    return num
  }

  #chancesOf(user: Account): number {
    const earned = chancesFor(unitOf(user), this.#standingOf(user, this.#round))
    return Math.max(0, earned - (this.#round.taken.get(user) ?? 0))
  }

  #totalOf(unit: Unit, span: Span): number {
    const volumes = [...this.world.accounts.values()].map((user) => this.#volumeOf(user, unit, span, FEEDING))
    return POURED[unit] + Math.floor(PART * volumes.reduce((sum, volume) => sum + volume, 0))
  }

  /** The coins that a user has spent for these purposes, or the points that the user has earned with them. */
  #volumeOf(user: Account, unit: Unit, { from, until }: Span, purposes: typeof FEEDING): number {
    return this.world.ledger
      .rowsOf(user.id, unit)
      .filter(({ time, purpose }) => time >= from && time < until && purposes.includes(purpose))
      .reduce((sum, { amount }) => sum + Math.abs(amount), 0)
  }

  #standingOf(user: Account, span: Span): Standing {
    const unit = unitOf(user)
    const invited = [...this.world.accounts.values()].filter(({ invite_id }) => invite_id === user.id)
    const isSuccess = (friend: Account) =>
      friend.registered >= span.from &&
      friend.registered < span.until &&
      ((friend.total_score ?? 0) >= SUCCESS.profit ||
        this.#rechargeOf([friend], { from: 0, until: span.until }) >= SUCCESS.recharge)
    return {
      volume: this.#volumeOf(user, unit, span, COUNTING),
      recharge: this.#rechargeOf(unit === 'score' ? invited : [user], span),
      invited: invited.filter(isSuccess).length,
    }
  }

  /** Yuan that these users have paid, except for VIP. */
  #rechargeOf(users: Account[], { from, until }: Span): number {
    return users
      .flatMap((user) => this.world.orders.paidBy(user))
      .filter((order) => isRecharge(order) && order.paidAt! >= from && order.paidAt! < until)
      .reduce((sum, { product }) => sum + product.price, 0)
  }
}
