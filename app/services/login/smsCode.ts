import { type SmsPurpose } from '@contract/codes'
import { makeAutoObservable } from 'mobx'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'

const PAUSE = 60_000

/** The seconds until the next SMS code, as the control that asks for it shows them. */
export class SmsCountdown {
  /** When the next code can be asked for; 0 before the first one. */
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

  /** One that runs goes on from where it stands. */
  start(): void {
    if (this.secondsLeft > 0) return
    this.hasSent = true
    this.#nextAt = Date.now() + PAUSE
    this.#tick()
    this.#ticking = window.setInterval(this.#tick, 1000)
  }

  /** As if no code had been asked for. */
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

/** Has the server send a code: to the bound number, unless another is named. */
export async function askForCode(countdown: SmsCountdown, type: SmsPurpose, mobile = ''): Promise<void> {
  try {
    const { status } = await Net.systemSendSms({ mobile, type, len: 4 })
    Toast.show(status ? '验证码发送成功' : '验证码发送失败')
    countdown.start()
  } catch (error) {
    tellFailure(error)
  }
}
