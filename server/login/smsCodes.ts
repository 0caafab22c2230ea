import { randomInt } from 'node:crypto'
import { Refusal } from '../api/refusal'
import { MINUTE } from '../time'
import { tooManyTries, WrongTries } from './wrongTries'

const LIFE = 5 * MINUTE
/** The app counts this long down before it asks for the next code. */
const RESEND = MINUTE

/** Many honest phones may share one address. */
const MOST_FROM_ADDRESS = 50

export const WRONG_CODE = 20102
const refusal = (reason: string) => new Refusal(WRONG_CODE, reason)

/** What a code is for. */
interface Purpose {
  mobile: string
  /** As in `SmsPurpose`. */
  purpose: string
}

interface Sms extends Purpose {
  code: string
  sent: number
}

/** Somebody asks for a code, or names one. */
interface Asked extends Purpose {
  /** The address of his phone. */
  from: string
}

const keyOf = ({ mobile, purpose }: Purpose) => `${mobile} ${purpose}`
const pairOf = (asked: Asked) => `${keyOf(asked)} ${asked.from}`

/**
 * The codes that still hold: each for one number and one purpose, until it is used or the next one replaces it. Wrong
 * tries count for the number and the purpose, not for the code: new codes bring no new tries.
 */
export class SmsCodes {
  /** The newest last. */
  readonly #sent = new Map<string, Sms>()
  /** By number and address: whoever guesses is stopped before he locks the owner of the number out. */
  readonly #ofPair = new WrongTries(4, true)
  readonly #ofNumber = new WrongTries(5)
  readonly #ofAddress = new WrongTries(MOST_FROM_ADDRESS)

  /** Within a minute, a code that was not used yet stays. Fails while none would be accepted. */
  send(asked: Asked, now: number): Sms {
    this.#checkPause(asked, now)
    this.#forgetOld(now)
    const key = keyOf(asked)
    const held = this.#sent.get(key)
    if (held && now - held.sent < RESEND) return held
    const { mobile, purpose } = asked
    const sms = { mobile, purpose, code: String(randomInt(10_000)).padStart(4, '0'), sent: now }
    this.#sent.delete(key)
    this.#sent.set(key, sms)
    return sms
  }

  /** The newest first. */
  get all(): Sms[] {
    return [...this.#sent.values()].toReversed()
  }

  latest(mobile: string): Sms | undefined {
    return this.all.find((sms) => sms.mobile === mobile)
  }

  /** Uses a code up. Fails, and says why, when it does not hold. */
  use(asked: Asked, code: string, now: number): void {
    this.#checkPause(asked, now)
    const sms = this.#sent.get(keyOf(asked))
    if (!sms || now - sms.sent > LIFE) throw refusal('验证码已失效，请重新获取')
    if (sms.code !== code) {
      this.#ofPair.add(pairOf(asked), now)
      this.#ofNumber.add(keyOf(asked), now)
      this.#ofAddress.add(asked.from, now)
      this.#checkPause(asked, now)
      throw refusal('验证码错误')
    }
    this.#ofPair.clear(pairOf(asked))
    this.#ofNumber.clear(keyOf(asked))
    this.#sent.delete(keyOf(asked))
  }

  #checkPause(asked: Asked, now: number): void {
    const pause = Math.max(
      this.#ofPair.pauseOf(pairOf(asked), now),
      this.#ofNumber.pauseOf(keyOf(asked), now),
      this.#ofAddress.pauseOf(asked.from, now),
    )
    if (pause > 0) throw refusal(tooManyTries('验证码', pause))
  }

  #forgetOld(now: number): void {
    for (const [key, { sent }] of this.#sent) {
      if (now - sent <= LIFE) return
      this.#sent.delete(key)
    }
  }
}
