export type Unit = 'coin' | 'score'

interface Step {
  /** The amount that has to be reached. */
  num: number
  /** The number of shares that a user gets for this amount. */
  val: number
}

/** What a user has done in a week. */
export interface Standing {
  /** Coins spent on calls and gifts, or points earned with them and with messages. */
  volume: number
  /** Yuan paid by the user; in the pool of points, by the friends whom the user has invited. */
  recharge: number
  invited: number
}

/** How users earn shares. In each table, only the highest step that was reached counts. */
export const conditions: Record<Unit, Record<'volume' | 'recharge' | 'invite', Step[]>> = {
  coin: {
    volume: [
      { num: 500, val: 1 },
      { num: 2000, val: 2 },
      { num: 10_000, val: 5 },
    ],
    recharge: [
      { num: 100, val: 1 },
      { num: 500, val: 3 },
    ],
    invite: [
      { num: 3, val: 1 },
      { num: 10, val: 4 },
    ],
  },
  score: {
    volume: [
      { num: 200, val: 1 },
      { num: 1000, val: 2 },
      { num: 5000, val: 5 },
    ],
    recharge: [
      { num: 100, val: 1 },
      { num: 500, val: 3 },
    ],
    invite: [],
  },
}

/** An invitation counts once the friend has earned `profit` points or paid `recharge` yuan. */
export const SUCCESS = { profit: 50, recharge: 30 }

const reached = (steps: Step[], amount: number) => steps.findLast(({ num }) => amount >= num)?.val ?? 0

export function chancesFor(unit: Unit, { volume, recharge, invited }: Standing): number {
  const steps = conditions[unit]
  return reached(steps.volume, volume) + reached(steps.recharge, recharge) + reached(steps.invite, invited)
}
