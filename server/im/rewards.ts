import type { Account } from '../account'
import { DAY } from '../time'
import type { Ledger } from '../wallet/ledger'

/** The receiver of a paid message must answer within this time to earn the points. */
export const ANSWER_TIME = DAY

interface Reward {
  id: number
  time: number
  payer: Account
  earner: Account
  coin: number
  points: number
  until: number
}

type Refund = Pick<Reward, 'payer' | 'earner' | 'coin'>

/** For each payer and earner: what was paid for messages that still wait for an answer. */
export class Rewards {
  readonly #open = new Map<string, Reward[]>()
  /** Rewards that were not earned in time. */
  readonly #lost: Reward[] = []

  constructor(private readonly ledger: Ledger) {}

  add(reward: Omit<Reward, 'id' | 'time' | 'until'>, now: number): void {
    if (reward.coin === 0 && reward.points === 0) return
    const key = keyOf(reward.payer, reward.earner)
    const held = this.#open.get(key) ?? []
    held.push({ ...reward, id: this.ledger.nextId(), time: now, until: now + ANSWER_TIME })
    this.#open.set(key, held)
  }

  /** Pays the earner for answering the payer, except for messages whose time has run out. Returns the points. */
  answered(earner: Account, payer: Account, now: number): number {
    const key = keyOf(payer, earner)
    const held = this.#open.get(key)
    if (!held) return 0
    const late = held.filter((reward) => reward.until < now)
    const score = held.slice(late.length).reduce((sum, { points }) => sum + points, 0)
    this.ledger.change(earner, { score, purpose: 'message' }, `回复[${payer.nickname}]的消息`)
    if (late.length > 0) this.#open.set(key, late)
    else this.#open.delete(key)
    return score
  }

  /**
   * The rewards that this earner has not received: those that can still be earned, and those whose time has run out.
   */
  missedBy(earner: Account): Reward[] {
    return [...this.#open.values(), this.#lost]
      .flat()
      .filter((reward) => reward.earner === earner && reward.points > 0)
  }

  /** Ends the rewards for answering a payer who has left: nobody can answer any more. */
  forget(payer: number): void {
    for (const [key, held] of this.#open) if (held[0]!.payer.id === payer) this.#open.delete(key)
  }

  /**
   * Gives back the coins for messages that were not answered in time. Cards are not given back. Returns the refunds.
   */
  giveBack(now: number): Refund[] {
    const refunds: Refund[] = []
    for (const [key, held] of this.#open) {
      const waiting = held.findIndex((reward) => reward.until >= now)
      const late = waiting < 0 ? held.splice(0) : held.splice(0, waiting)
      this.#lost.push(...late)
      const coin = late.reduce((sum, { coin }) => sum + coin, 0)
      const { payer, earner } = late[0] ?? {}
      if (payer && earner && coin > 0) {
        this.ledger.change(payer, { coin }, `[${earner.nickname}]未回复，退还金豆`)
        refunds.push({ payer, earner, coin })
      }
      if (held.length === 0) this.#open.delete(key)
    }
    return refunds
  }
}

const keyOf = (payer: Account, earner: Account) => `${payer.id}_${earner.id}`
