import { randomInt } from 'node:crypto'
import { MINUTE } from '../time'
import { WrongTries } from './wrongTries'

const LIFE = 5 * MINUTE
/** The app counts this long down before it asks for the next code. */
const RESEND = MINUTE

interface Sms {
  mobile: string
  /** As in `SmsPurpose`. */
  purpose: string
  code: string
  sent: number
}

/**
 * The codes that still hold, newest last: each for one number and one purpose, until it is used or the next one replaces
 * it. Wrong tries count for the number and the purpose, not for the code: new codes bring no new tries.
 */
export class SmsCodes {
  sent: Sms[] = []
  readonly #wrongTries = new WrongTries()

  /** Within a minute, a code that was not used yet stays. */
  send(mobile: string, purpose: string, now: number): Sms {
    this.sent = this.sent.filter((held) => now - held.sent <= LIFE)
    const held = this.#find(mobile, purpose)
    if (held && now - held.sent < RESEND) return held
    const sms = { mobile, purpose, code: String(randomInt(10_000)).padStart(4, '0'), sent: now }
    this.#drop(mobile, purpose)
    this.sent.push(sms)
    return sms
  }

  latest(mobile: string): Sms | undefined {
    return this.sent.findLast((sms) => sms.mobile === mobile)
  }

  /** Too many wrong codes: for some minutes none is accepted. */
  isLocked(mobile: string, purpose: string, now: number): boolean {
    return this.#wrongTries.areTooMany(keyOf(mobile, purpose), now)
  }

  /** Uses the code up. Otherwise tells why it does not hold. */
  check(mobile: string, purpose: string, code: string, now: number): 'ok' | 'wrong' | 'expired' | 'locked' {
    if (this.isLocked(mobile, purpose, now)) return 'locked'
    const sms = this.#find(mobile, purpose)
    if (!sms || now - sms.sent > LIFE) return 'expired'
    const key = keyOf(mobile, purpose)
    if (sms.code !== code) {
      this.#wrongTries.add(key, now)
      return this.isLocked(mobile, purpose, now) ? 'locked' : 'wrong'
    }
    this.#wrongTries.clear(key)
    this.#drop(mobile, purpose)
    return 'ok'
  }

  #find(mobile: string, purpose: string): Sms | undefined {
    return this.sent.find((sms) => sms.mobile === mobile && sms.purpose === purpose)
  }

  #drop(mobile: string, purpose: string): void {
    this.sent = this.sent.filter((sms) => sms.mobile !== mobile || sms.purpose !== purpose)
  }
}

const keyOf = (mobile: string, purpose: string) => `${mobile} ${purpose}`
