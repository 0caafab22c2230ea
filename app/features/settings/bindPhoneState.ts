import { SmsPurpose } from '@contract/codes'
import { makeAutoObservable } from 'mobx'
import { Toast } from '@/navigation/toast'
import { askForCode, SmsCountdown } from '@/services/login/smsCode'
import { UserModel } from '@/services/mine/userModel'
import { Net } from '@/services/net'
import { surely } from '@/services/surely'
import { tellFailure } from '@/services/tellFailure'

/** Binds a phone number. To replace a bound one, the user first enters a code that is sent to the old number. */
export class BindPhoneState {
  step: 'bound' | 'provingOld' | 'typingNew' = UserModel.userInfo?.phone ? 'bound' : 'typingNew'
  /** Whether the user has bound a number since the page was opened. */
  hasChanged = false
  phone = ''
  code = ''
  oldCode = ''
  readonly countdown = new SmsCountdown()
  /** Allows the user to bind a new number. The server sends it after the code for the old number was entered. */
  #token = ''

  constructor() {
    makeAutoObservable(this, { countdown: false }, { autoBind: true })
  }

  dispose(): void {
    this.countdown.dispose()
  }

  sendSms(): Promise<void> | void {
    if (this.step === 'provingOld') return askForCode(this.countdown, SmsPurpose.OLD_PHONE)
    if (!this.phone) return Toast.show('请输入手机号~', 'bottom')
    return askForCode(this.countdown, SmsPurpose.NEW_PHONE, this.phone)
  }

  async sure(): Promise<void> {
    try {
      if (this.step === 'bound') this.step = 'provingOld'
      else if (this.step === 'provingOld') await this.#proveOld()
      else await this.#bind()
    } catch (error) {
      tellFailure(error)
    }
  }

  async #proveOld(): Promise<void> {
    if (!this.oldCode) return Toast.show('输入验证码~', 'bottom')
    const { token } = await Net.checkBindPhoneCode({ code: this.oldCode })
    this.#token = token
    this.phone = this.code = this.oldCode = ''
    this.countdown.reset()
    this.step = 'typingNew'
  }

  async #bind(): Promise<void> {
    const { phone: mobile, code } = this
    if (!mobile) return Toast.show('请填写手机号~', 'bottom')
    if (!code) return Toast.show('请填写验证码~', 'bottom')
    await surely(
      () => Net.changeBindPhone({ token: this.#token, code, mobile }),
      async () => (await Net.getUserInfo()).phone === mobile,
    )
    UserModel.change({ phone: mobile })
    this.#token = ''
    this.code = ''
    this.countdown.reset()
    this.hasChanged = true
    this.step = 'bound'
  }
}
