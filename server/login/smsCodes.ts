import { randomInt } from 'node:crypto'
import { MINUTE } from '../time'

const LIFE = 5 * MINUTE
const TRIES = 5

interface Sms {
  mobile: string
  /** "1" login, "2" and "5" phone binding, "4" withdrawal, "6" account deletion */
  purpose: string
  code: string
  sent: number
  triesLeft: number
}

/** The codes that still hold, newest last: each for one number and one purpose, until the next one replaces it. */
export class SmsCodes {
  sent: Sms[] = []

  send(mobile: string, purpose: string, now: number): Sms {
    const sms = {
      mobile,
      purpose,
      code: String(randomInt(10_000)).padStart(4, '0'),
      sent: now,
      triesLeft: TRIES,
    }
    this.sent = this.sent.filter((held) => now - held.sent <= LIFE)
    this.#drop(mobile, purpose)
    this.sent.push(sms)
    return sms
  }

  latest(mobile: string): Sms | undefined {
    return this.sent.findLast((sms) => sms.mobile === mobile)
  }

  /** Uses the code up. Otherwise tells why it does not hold. */
  check(mobile: string, purpose: string, code: string, now: number): 'ok' | 'wrong' | 'expired' {
    const sms = this.sent.find((sms) => sms.mobile === mobile && sms.purpose === purpose)
    if (!sms || now - sms.sent > LIFE || sms.triesLeft === 0) return 'expired'
    if (sms.code !== code) {
      sms.triesLeft--
      return 'wrong'
    }
    this.#drop(mobile, purpose)
    return 'ok'
  }

  #drop(mobile: string, purpose: string): void {
    this.sent = this.sent.filter((sms) => sms.mobile !== mobile || sms.purpose !== purpose)
  }
}
