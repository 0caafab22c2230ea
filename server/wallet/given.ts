import type { Account } from '../account'
import { keyedHash } from '../keyedHash'

/** By what somebody is known: his account, and what he signs in with, which may come back with another account. */
const keysOf = ({ id, phone, wx_id }: Account) => [
  String(id),
  ...(phone ? [keyedHash(`phone ${phone}`)] : []),
  ...(wx_id ? [keyedHash(`wx ${wx_id}`)] : []),
]

/** What nobody gets twice, however often he deletes his account and signs up anew. */
export class Given {
  readonly #given = new Set<string>()

  has(user: Account, what: string): boolean {
    return keysOf(user).some((key) => this.#given.has(`${key} ${what}`))
  }

  /** Names somebody: he keeps it with a new account. */
  nameOf = (user: Account): string => keysOf(user).at(-1)!

  /** False when he has had it already. */
  take(user: Account, what: string): boolean {
    const isFirst = !this.has(user, what)
    for (const key of keysOf(user)) this.#given.add(`${key} ${what}`)
    return isFirst
  }
}
