import { AwardKind, FEMALE } from '@contract/codes'
import type { SignTaskRsp } from '@contract/records/tasks'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { type Grant, grant } from '../wallet/awards'
import type { World } from '../world'
import type { Days } from './days'

interface Standing {
  /** Days signed in a row in this cycle. */
  step: number
  /** The day of the last sign-in. */
  day: number
}

const { COINS, POINTS, GIFT, ITEM, CHAT_CARD, GREETING_CARD, VIDEO_COUPON, MATCH_COUPON } = AwardKind

/** Ids of a gift and of an avatar frame. */
const ROSE = 5
const SAKURA_FRAME = 101

/** The award for each day of a cycle. The app shows the award of every seventh day as a chest. */
const cycles: Record<'men' | 'women', Grant[]> = {
  men: [
    { type: COINS, num: 5 },
    { type: CHAT_CARD, num: 2 },
    { type: COINS, num: 8 },
    { type: GREETING_CARD, num: 2 },
    { type: COINS, num: 10 },
    { type: CHAT_CARD, num: 3 },
    { type: GIFT, num: 3, id: ROSE },
    { type: COINS, num: 10 },
    { type: MATCH_COUPON, num: 1 },
    { type: COINS, num: 12 },
    { type: CHAT_CARD, num: 5 },
    { type: COINS, num: 15 },
    { type: VIDEO_COUPON, num: 1 },
    { type: ITEM, num: 7, id: SAKURA_FRAME },
  ],
  women: [
    { type: COINS, num: 5 },
    { type: POINTS, num: 2 },
    { type: COINS, num: 8 },
    { type: POINTS, num: 3 },
    { type: COINS, num: 10 },
    { type: POINTS, num: 4 },
    { type: ITEM, num: 7, id: SAKURA_FRAME },
    { type: COINS, num: 10 },
    { type: POINTS, num: 5 },
    { type: COINS, num: 12 },
    { type: POINTS, num: 6 },
    { type: COINS, num: 15 },
    { type: POINTS, num: 8 },
    { type: GIFT, num: 5, id: ROSE },
  ],
}

const cycleOf = ({ sex }: Account) => cycles[sex === FEMALE ? 'women' : 'men']

/**
 * Counts the days in a row on which users have signed in. After a missed day or a full cycle, the count starts again.
 */
export class SignIns {
  readonly #standings = new Map<number, Standing>()

  constructor(
    private readonly world: World,
    private readonly days: Days,
  ) {}

  recordOf(user: Account): SignTaskRsp {
    const cycle = this.world.tasks.offersAwards ? cycleOf(user) : []
    const step = this.#stepOf(user)
    return {
      content: cycle.map(({ type, num }, index) => ({
        id: index + 1,
        num,
        mark: index + 1,
        type,
        is_chest: (index + 1) % 7 === 0 ? 1 : 0,
      })),
      step,
      finish: step === cycle.length ? 1 : 0,
      new_round: step === 0 ? 1 : 0,
      can_sign: this.#hasSigned(user) || cycle.length === 0 ? 0 : 1,
    }
  }

  sign(user: Account): Grant {
    if (!this.world.given.take(user, this.#today)) throw new Refusal(400, '今天已经签到过了')
    const step = this.#stepOf(user) + 1
    const award = cycleOf(user)[step - 1]!
    this.#standings.set(user.id, { step, day: this.days.today })
    grant(this.world, user, award, `签到奖励[第${step}天]`)
    this.world.tasks.did(user, 'sign')
    return award
  }

  #hasSigned(user: Account): boolean {
    return this.world.given.has(user, this.#today)
  }

  get #today(): string {
    return `sign ${this.days.today}`
  }

  #stepOf(user: Account): number {
    const { step, day } = this.#standings.get(user.id) ?? { step: 0, day: 0 }
    const { today } = this.days
    const goesOn = day === today || (day === today - 1 && step < cycleOf(user).length)
    return goesOn ? step : 0
  }
}
