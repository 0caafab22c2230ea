import type { Account } from '../account'
import { DAY } from '../time'

/** How long the receiver of a paid message has to answer. */
export const ANSWER_TIME = DAY

interface Reward {
  payer: Account
  earner: Account
  coin: number
  points: number
  until: number
}

/** What was paid for messages that still wait for an answer, by payer and earner. */
export class Rewards {
  readonly #open = new Map<string, Reward[]>()

  add(reward: Omit<Reward, 'until'>, now: number): void {
    if (reward.coin === 0 && reward.points === 0) return
    const key = keyOf(reward.payer, reward.earner)
    const held = this.#open.get(key) ?? []
    held.push({ ...reward, until: now + ANSWER_TIME })
    this.#open.set(key, held)
  }

  /** The earner has written to the payer. */
  answered(earner: Account, payer: Account, now: number): void {
    const key = keyOf(payer, earner)
    const held = this.#open.get(key)
    if (!held) return
    const late = held.filter((reward) => reward.until < now)
    for (const reward of held.slice(late.length)) {
      earner.score += reward.points
      earner.total_score = (earner.total_score ?? 0) + reward.points
    }
    if (late.length > 0) this.#open.set(key, late)
    else this.#open.delete(key)
  }

  /** Gives the coins for unanswered messages back; cards stay spent. Returns who got some. */
  giveBack(now: number): Set<Account> {
    const payers = new Set<Account>()
    for (const [key, held] of this.#open) {
      const waiting = held.findIndex((reward) => reward.until >= now)
      const late = waiting < 0 ? held.splice(0) : held.splice(0, waiting)
      for (const { payer, coin } of late) {
        payer.coin += coin
        if (coin > 0) payers.add(payer)
      }
      if (held.length === 0) this.#open.delete(key)
    }
    return payers
  }
}

const keyOf = (payer: Account, earner: Account) => `${payer.id}_${earner.id}`
