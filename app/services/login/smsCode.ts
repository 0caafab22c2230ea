import { type SmsPurpose } from '@contract/codes'
import { makeAutoObservable } from 'mobx'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'

/** Milliseconds until the next SMS code can be requested. */
const PAUSE = 60_000

/** The countdown on a button that requests an SMS code: the seconds until the next one can be requested. */
export class SmsCountdown {
  /** When the next code can be requested; 0 before the first one. */
  #nextAt = 0
  #ticking = 0
  secondsLeft = 0
  hasSent = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get text(): string {
    if (this.secondsLeft > 0) return `${this.secondsLeft}s`
    return this.hasSent ? '重新获取' : '发送验证码'
  }

  /** Starts the countdown, unless it is running. */
  start(): void {
    if (this.secondsLeft > 0) return
    this.hasSent = true
    this.#nextAt = Date.now() + PAUSE
    this.#tick()
    this.#ticking = window.setInterval(this.#tick, 1000)
  }

  /** Goes back to the state before the first code. */
  reset(): void {
    this.dispose()
    this.hasSent = false
    this.secondsLeft = 0
  }

  dispose(): void {
    clearInterval(this.#ticking)
  }

  #tick = () => {
    this.secondsLeft = Math.max(0, Math.ceil((this.#nextAt - Date.now()) / 1000))
    if (this.secondsLeft === 0) clearInterval(this.#ticking)
  }
}

/** Requests an SMS code for `mobile`. If `mobile` is empty, the code goes to the phone number of the account. */
export async function askForCode(countdown: SmsCountdown, type: SmsPurpose, mobile = ''): Promise<void> {
  try {
    const { status } = await Net.systemSendSms({ mobile, type, len: 4 })
    Toast.show(status ? '验证码发送成功' : '验证码发送失败')
    countdown.start()
  } catch (error) {
    tellFailure(error)
  }
}
