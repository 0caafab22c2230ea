import { randomInt } from 'node:crypto'
import { Refusal } from '../api/refusal'
import { MINUTE } from '../time'
import { tooManyTries, WrongTries } from './wrongTries'

const LIFE = 5 * MINUTE
/** How long the app waits before the user can request another code. */
const RESEND = MINUTE

/** How many wrong codes may come from one IP address, which many phones may share. */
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

/** Who requests a code or uses one, and for what. */
interface Asked extends Purpose {
  /** The IP address of the client. */
  from: string
}

const keyOf = ({ mobile, purpose }: Purpose) => `${mobile} ${purpose}`
const pairOf = (asked: Asked) => `${keyOf(asked)} ${asked.from}`

/**
 * The SMS codes that are valid. Each is for one phone number and one purpose, until it is used, replaced or too old.
 * Wrong tries are counted for the number and the purpose, so a new code does not bring new tries.
 */
export class SmsCodes {
  /** The newest last. */
  readonly #sent = new Map<string, Sms>()
  /**
   * Wrong tries by number, purpose and address. A stranger who guesses is stopped by this, before `#ofNumber` locks out
   * the owner of the number.
   */
  readonly #ofPair = new WrongTries(4, true)
  readonly #ofNumber = new WrongTries(5)
  readonly #ofAddress = new WrongTries(MOST_FROM_ADDRESS)

  /**
   * Makes a new code. Within a minute, an unused code is sent again instead. Fails during a pause after too many wrong
   * codes.
   */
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

  /** Checks a code, which can be used only once. Fails with the reason if the code is not valid. */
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
