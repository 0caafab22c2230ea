import type { Account } from '../account'
import { keyedHash } from '../keyedHash'

/**
 * The keys by which a person is recognised, also with a new account that has the same phone number or WeChat identity.
 */
const keysOf = ({ id, phone, wx_id }: Account) => [
  String(id),
  ...(phone ? [keyedHash(`phone ${phone}`)] : []),
  ...(wx_id ? [keyedHash(`wx ${wx_id}`)] : []),
]

/** Remembers what people may get only once, even if they delete their account and sign up again. */
export class Given {
  readonly #given = new Set<string>()

  has(user: Account, what: string): boolean {
    return keysOf(user).some((key) => this.#given.has(`${key} ${what}`))
  }

  /** A text that identifies the person, even with a new account if the phone number or WeChat identity is the same. */
  nameOf = (user: Account): string => keysOf(user).at(-1)!

  /** Notes that a user gets something. False if the user has had it before. */
  take(user: Account, what: string): boolean {
    const isFirst = !this.has(user, what)
    for (const key of keysOf(user)) this.#given.add(`${key} ${what}`)
    return isFirst
  }
}
