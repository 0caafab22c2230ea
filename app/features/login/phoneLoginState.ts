import { makeAutoObservable } from 'mobx'
import { TransportFailure } from '@/core/net/failures'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { enterAfterLogin } from '@/services/login/enter'
import { LoginManager } from '@/services/login/loginManager'
import { SmsCountdown } from '@/services/login/smsCode'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'

const PHONE_LENGTH = 11

/** The form that signs in by phone number and SMS code. */
export class PhoneLoginState {
  phone = ''
  sms = ''
  readonly countdown = new SmsCountdown()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isPhoneValid(): boolean {
    return this.phone.length === PHONE_LENGTH
  }

  get canSendSms(): boolean {
    return this.isPhoneValid && this.countdown.secondsLeft === 0
  }

  get canLogin(): boolean {
    return this.isPhoneValid && this.sms !== ''
  }

  /** Whether the form is complete and the user has consented. */
  get isReady(): boolean {
    return this.canLogin && LoginManager.phoneLoginPricacyAgree
  }

  /** The message about a missing or wrong entry; null if there is none. `withCode`: the SMS code is needed, too. */
  missing(withCode: boolean): string | null {
    if (!this.phone) return '请输入手机号哦'
    if (!this.isPhoneValid) return '请输入正确的手机号哦'
    return withCode && !this.sms ? '请输入验证码哦' : null
  }

  /** Requests an SMS code. True if the server has sent one. */
  async sendSms(): Promise<boolean> {
    if (!this.canSendSms) return this.#checkToast(false)
    try {
      const { status } = await Net.sendSms(this.phone)
      Toast.show(status ? '验证码发送成功' : '验证码发送失败')
      if (status) this.countdown.start()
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
    try {
      await enterAfterLogin(() => Net.login(this.sms, this.phone))
      this.countdown.reset()
    } catch (error) {
      // The code may be used up although no reply has come, so the user can request a new one immediately.
      if (error instanceof TransportFailure) this.countdown.reset()
      tellFailure(error)
    }
  }

  dispose(): void {
    this.countdown.dispose()
  }

  #checkToast(withCode: boolean): false {
    const missing = this.missing(withCode)
    if (missing) Toast.show(missing, 'center')
    return false
  }
}
