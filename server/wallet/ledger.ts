import type { Account } from '../account'

/** What a change adds to each balance; negative amounts are taken away. */
interface Change {
  coin?: number
  score?: number
  /** The reason, if statistics or the weekly pools need to know it. A refund does not count as earned. */
  purpose?: 'message' | 'video' | 'voice' | 'gift' | 'ownedGift' | 'refund'
}

type Balance = 'coin' | 'score'

export interface LedgerRow {
  id: number
  balance: Balance
  amount: number
  purpose: Change['purpose']
  /** What the change was for, as text. The app highlights the part in square brackets. */
  tip: string
  time: number
}

/** Makes all changes of coins and points. Each change is noted in a row, and no balance falls below zero. */
export class Ledger {
  readonly #rows = new Map<number, LedgerRow[]>()
  /** By `subject` of `change`: the rows to which further changes with the same `subject` are added. */
  readonly #open = new WeakMap<object, LedgerRow[]>()
  #last = 0

  /** `inDoubt` returns how many points of an account may still be taken back. */
  constructor(
    private readonly now: () => number,
    private readonly inDoubt: (account: Account) => number = () => 0,
  ) {}

  /**
   * Changes both balances, or none if one of them is too low: then it returns false. Further changes with the same
   * `subject`, such as a call that is paid by the minute, are added to its first rows. Points that may still be taken
   * back cannot be spent: only a change with a `subject` can take them.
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

  /**
   * Makes an id for a row. Points that can still be earned get an id, too, so that a list can show them among the rows.
   */
  nextId(): number {
    return ++this.#last
  }

  /** Notes a change in a new row, or adds it to an earlier row of the same `subject`: then it returns true. */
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
