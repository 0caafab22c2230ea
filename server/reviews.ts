import type { Account } from './account'
import { SECOND } from './time'

/** Something of a user that others see, or that is paid out, only after somebody has looked at it. */
interface Case {
  /** What it is, for the reviewer: "头像", "提现". */
  kind: string
  user: Account
  /** What the user has written. */
  text?: string
  /** Addresses of uploaded files. The reviewer alone sees those that are not public. */
  files?: string[]
  /** Nobody is kept waiting by it: it stays until somebody has looked at it. */
  stays?: boolean
  /** It concerns others or is owed to the user: it is decided even if he has left by then. */
  outlivesUser?: boolean
  /** Why it is refused where the reviewer gives no reason. Left out: others should not see such a thing. */
  usualReason?: string
  /** Carries the decision out. A refusal has a reason. */
  decide(isApproved: boolean, reason: string): void
}

interface OpenCase extends Case {
  id: number
  timer?: NodeJS.Timeout
}

/** The word that has a text refused. */
export const MARKER = '违规'
const REASON = '内容不符合社区规范'

/** All that waits for a decision. It is decided at `/dev`, or after some seconds by a fixed rule. */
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

  /** False when it has been decided or withdrawn. */
  decide(id: number, isApproved: boolean, reason?: string): boolean {
    const waiting = this.#open.get(id)
    if (!this.withdraw(id)) return false
    waiting!.decide(isApproved, isApproved ? '' : (reason ?? waiting!.usualReason ?? REASON))
    return true
  }

  /** Nobody is to look at it any more. */
  withdraw(id: number): boolean {
    clearTimeout(this.#open.get(id)?.timer)
    return this.#open.delete(id)
  }

  /** Somebody has left. */
  forget(user: Account): void {
    for (const { id, user: owner, outlivesUser } of this.open)
      if (owner === user && !outlivesUser) this.withdraw(id)
  }

  get open(): OpenCase[] {
    return [...this.#open.values()]
  }
}
