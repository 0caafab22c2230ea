import type { Account } from '../account'
import { DAY } from '../time'
import type { Ledger } from '../wallet/ledger'

/** How long the receiver of a paid message has to answer. */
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

/** What was paid for messages that still wait for an answer, by payer and earner. */
export class Rewards {
  readonly #open = new Map<string, Reward[]>()
  /** Those that nobody earned. */
  readonly #lost: Reward[] = []

  constructor(private readonly ledger: Ledger) {}

  add(reward: Omit<Reward, 'id' | 'time' | 'until'>, now: number): void {
    if (reward.coin === 0 && reward.points === 0) return
    const key = keyOf(reward.payer, reward.earner)
    const held = this.#open.get(key) ?? []
    held.push({ ...reward, id: this.ledger.nextId(), time: now, until: now + ANSWER_TIME })
    this.#open.set(key, held)
  }

  /** The earner has written to the payer. Returns the points that this brings her. */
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

  /** The points that this earner has not got: those that she still can get, and those that ran out. */
  missedBy(earner: Account): Reward[] {
    return [...this.#open.values(), this.#lost]
      .flat()
      .filter((reward) => reward.earner === earner && reward.points > 0)
  }

  /** Gives the coins for unanswered messages back; cards stay spent. Returns what was given back. */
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
