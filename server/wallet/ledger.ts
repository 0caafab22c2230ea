import type { Account } from '../account'

/** What a change adds to each balance; negative amounts are taken away. */
interface Change {
  coin?: number
  score?: number
  /** For what is counted later. A refund is nothing that somebody has earned. */
  purpose?: 'message' | 'video' | 'voice' | 'gift' | 'ownedGift' | 'refund'
}

type Balance = 'coin' | 'score'

export interface LedgerRow {
  id: number
  balance: Balance
  amount: number
  purpose: Change['purpose']
  /** What it was for; a part in square brackets stands out. */
  tip: string
  time: number
}

/** The only hand that moves coins and points: a balance never changes without a row, and never falls below zero. */
export class Ledger {
  readonly #rows = new Map<number, LedgerRow[]>()
  /** What each subject has moved so far. */
  readonly #open = new WeakMap<object, LedgerRow[]>()
  #last = 0

  /** `inDoubt` tells how many points of somebody may still be taken back. */
  constructor(
    private readonly now: () => number,
    private readonly inDoubt: (account: Account) => number = () => 0,
  ) {}

  /**
   * Changes balances in one step, or nothing at all: false when there is not enough. Further changes with the same
   * `subject` (a call that is paid by the minute) add to the rows of the first one. Points in doubt can be taken back by
   * their subject alone.
   */
  change(account: Account, change: Change, tip: string, subject?: object): boolean {
    const { purpose, score = 0 } = change
    if (score < 0 && !subject && account.score - this.inDoubt(account) + score < 0) return false
    const amounts = (['coin', 'score'] as const).map((balance) => [balance, change[balance] ?? 0] as const)
    if (amounts.some(([balance, amount]) => amount < 0 && account[balance] + amount < 0)) return false
    for (const [balance, amount] of amounts) {
      if (amount === 0) continue
      account[balance] += amount
      const isCorrection = this.#write(account.id, { balance, amount, tip, purpose }, subject)
      if (balance === 'score' && purpose !== 'refund' && (amount > 0 || isCorrection))
        account.total_score = (account.total_score ?? 0) + amount
    }
    return true
  }

  /** The rows of one balance, the newest first. */
  rowsOf(userId: number, balance: Balance): LedgerRow[] {
    return (this.#rows.get(userId) ?? []).filter((row) => row.balance === balance).toReversed()
  }

  /** Rows are numbered as they come, those of points that are still on their way among them. */
  nextId(): number {
    return ++this.#last
  }

  /** True when the amount went into an earlier row. */
  #write(userId: number, entry: Omit<LedgerRow, 'id' | 'time'>, subject?: object): boolean {
    const rows = this.#rows.get(userId) ?? []
    this.#rows.set(userId, rows)
    const open = (subject && this.#open.get(subject)) ?? []
    const held = open.find((row) => row.balance === entry.balance && rows.includes(row))
    if (held) {
      held.amount += entry.amount
      return true
    }
    const row = { id: this.nextId(), time: this.now(), ...entry }
    rows.push(row)
    if (subject) this.#open.set(subject, [...open, row])
    return false
  }
}
