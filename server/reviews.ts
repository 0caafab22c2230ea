import type { Account } from './account'
import { SECOND } from './time'

/** Something that needs a decision: a picture or text that others will see, a payout, a report. */
interface Case {
  /** Names the kind of case for the reviewer, such as "头像" or "提现审核". */
  kind: string
  user: Account
  /** The text to review, or a hint for the reviewer. */
  text?: string
  /** Addresses of uploaded files. The reviewer alone sees those that are not public. */
  files?: string[]
  /** The server never decides this case itself: it stays open until a developer does. */
  stays?: boolean
  /**
   * The case stays open if the user's account is deleted, since it concerns others or is about money that the user
   * gets.
   */
  outlivesUser?: boolean
  /** The reason for a refusal if the reviewer gives none; `REASON` by default. */
  usualReason?: string
  /** Carries the decision out. A refusal has a reason. */
  decide(isApproved: boolean, reason: string): void
}

interface OpenCase extends Case {
  id: number
  timer?: NodeJS.Timeout
}

/** The server refuses nicknames, introductions and reviewed texts with this word. */
export const MARKER = '违规'
const REASON = '内容不符合社区规范'

/**
 * All cases that wait for a decision. A developer decides them at `/dev`. If nobody does within some seconds, the
 * server refuses those with `MARKER` in their text and approves the others, except cases with `stays`.
 */
export class Reviews {
  /** How long a case waits for somebody to decide it. */
  delay = 5 * SECOND

  readonly #open = new Map<number, OpenCase>()
  #last = 0

  add(waiting: Case): number {
    const id = ++this.#last
    const isFine = !waiting.text?.includes(MARKER)
    const timer = waiting.stays ? undefined : setTimeout(() => this.decide(id, isFine), this.delay).unref()
    this.#open.set(id, { ...waiting, id, timer })
    return id
  }

  /** Decides a case. False if it is no longer open. */
  decide(id: number, isApproved: boolean, reason?: string): boolean {
    const waiting = this.#open.get(id)
    if (!this.withdraw(id)) return false
    waiting!.decide(isApproved, isApproved ? '' : (reason ?? waiting!.usualReason ?? REASON))
    return true
  }

  /** Removes a case without a decision. False if it is no longer open. */
  withdraw(id: number): boolean {
    clearTimeout(this.#open.get(id)?.timer)
    return this.#open.delete(id)
  }

  /** Withdraws the cases of a deleted account, except those that outlive it. */
  forget(user: Account): void {
    for (const { id, user: owner, outlivesUser } of this.open)
      if (owner === user && !outlivesUser) this.withdraw(id)
  }

  get open(): OpenCase[] {
    return [...this.#open.values()]
  }
}
