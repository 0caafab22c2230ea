import { makeAutoObservable } from 'mobx'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { enterAfterLogin } from '@/services/login/enter'
import { LoginManager } from '@/services/login/loginManager'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'

const PAUSE = 60_000
const PHONE_LENGTH = 11

/** The form that signs in by phone number and SMS code. */
export class PhoneLoginState {
  phone = ''
  sms = ''
  /** When the next code can be asked for; 0 before the first one. */
  nextCodeAt = 0
  now = 0
  #ticking = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get secondsLeft(): number {
    return Math.max(0, Math.ceil((this.nextCodeAt - this.now) / 1000))
  }

  get smsBtnText(): string {
    if (this.secondsLeft > 0) return `${this.secondsLeft}s`
    return this.nextCodeAt ? '重新获取' : '发送验证码'
  }

  get isPhoneValid(): boolean {
    return this.phone.length === PHONE_LENGTH
  }

  get canSendSms(): boolean {
    return this.isPhoneValid && this.secondsLeft === 0
  }

  get canLogin(): boolean {
    return this.isPhoneValid && this.sms !== ''
  }

  /** Nothing is missing, the consent included. */
  get isReady(): boolean {
    return this.canLogin && LoginManager.phoneLoginPricacyAgree
  }

  /** What the user still has to type, if anything. */
  missing(withCode: boolean): string | null {
    if (!this.phone) return '请输入手机号哦'
    if (!this.isPhoneValid) return '请输入正确的手机号哦'
    return withCode && !this.sms ? '请输入验证码哦' : null
  }

  /** True when a code is on its way. */
  async sendSms(): Promise<boolean> {
    if (!this.canSendSms) return this.#checkToast(false)
    try {
      const { status } = await Net.sendSms(this.phone)
      Toast.show(status ? '验证码发送成功' : '验证码发送失败')
      if (status) this.#startSmsCount()
      return status
    } catch (error) {
      tellFailure(error)
      return false
    }
  }

  async login(): Promise<void> {
    if (!this.canLogin) return void this.#checkToast(true)
    if (!LoginManager.phoneLoginPricacyAgree) {
      if (!(await Popup.showAgreemengBS('LOGIN'))) return
      LoginManager.phoneLoginPricacyAgree = true
    }
    Popup.showLoading('')
    try {
      await enterAfterLogin(await Net.login(this.sms, this.phone))
      this.nextCodeAt = this.now
    } catch (error) {
      tellFailure(error)
    }
  }

  dispose(): void {
    clearInterval(this.#ticking)
  }

  #checkToast(withCode: boolean): false {
    const missing = this.missing(withCode)
    if (missing) Toast.show(missing, 'center')
    return false
  }

  #startSmsCount(): void {
    this.now = Date.now()
    this.nextCodeAt = this.now + PAUSE
    clearInterval(this.#ticking)
    this.#ticking = window.setInterval(() => {
      this.now = Date.now()
      if (this.secondsLeft === 0) clearInterval(this.#ticking)
    }, 1000)
  }
}
