import { SmsPurpose } from '@contract/codes'
import type { CheckExchangePrivacyRsp, ExchangeItem, WithdrawAccountRsp } from '@contract/records/earnings'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Door } from '@/navigation/door'
import { Navigator } from '@/navigation/navigator'
import { present } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { Begun } from '@/services/begun'
import { book, feeOf, isOccupied, tellUnsure } from '@/services/earnings/exchange'
import { ExchangeData } from '@/services/earnings/exchangeData'
import { askForCode, SmsCountdown } from '@/services/login/smsCode'
import { Net } from '@/services/net'
import { surely } from '@/services/surely'
import { tellFailure } from '@/services/tellFailure'

const feePopup = new Door(() => import('./ExchangeFeePopup'))

const NOT_ACCEPTED = 0
const nothing = { account: '', real_name: '', card_number: '', code: '' }
const begun = new Begun<typeof nothing | null>(null)

/** The form for a withdrawal: to the saved account, or to a new one, which needs an SMS code. */
export class ExchangeApplyState {
  /** The saved account for the money, and the fee. */
  payee: WithdrawAccountRsp | null = null
  contract: CheckExchangePrivacyRsp | null = null
  tips = ''
  hasFailed = false
  /** Whether the user is entering a new account. */
  isEdit = true
  isAgreed = false
  /** The new account, as entered so far. */
  typed = nothing
  readonly countdown = new SmsCountdown()
  #isOpen = true

  constructor(
    readonly item: ExchangeItem,
    private readonly close: () => void,
  ) {
    makeAutoObservable(
      this,
      { item: false, countdown: false, payee: observableRef, contract: observableRef, typed: observableRef },
      { autoBind: true },
    )
  }

  start(): void {
    void this.load()
  }

  dispose(): void {
    this.#isOpen = false
    this.countdown.dispose()
  }

  /** Loads the data of the form, which is shown when all of them have come. */
  async load(): Promise<void> {
    this.hasFailed = false
    try {
      const [{ detail }, payee, contract] = await Promise.all([
        ExchangeData.get(),
        Net.getWithdrawAccount(),
        Net.checkExchangePrivacy(),
      ])
      runInAction(() => {
        Object.assign(this, { payee, contract, tips: String(detail.apply ?? '') })
        this.isEdit = payee.account === ''
        this.typed = (this.isEdit && begun.value) || { ...nothing, real_name: payee.real_name }
      })
    } catch {
      this.hasFailed = true
    }
  }

  /** Lets the user enter another account for the money. */
  edit(): void {
    this.isEdit = true
    this.typed = { ...this.typed, account: '', real_name: '' }
  }

  type(fields: Partial<typeof nothing>): void {
    this.typed = { ...this.typed, ...fields }
    begun.write(this.typed)
  }

  get needsConsent(): boolean {
    return this.contract?.status === NOT_ACCEPTED
  }

  /** The message about what is still missing; null if the form is complete. */
  get missing(): string | null {
    if (this.needsConsent && !this.isAgreed) return '请先阅读同意协议哦~'
    return this.#missingName ?? (this.isEdit && !this.typed.code ? '请填写手机验证码' : null)
  }

  sendSms(): Promise<void> | void {
    if (this.#missingName) return Toast.show(this.#missingName, 'bottom')
    return askForCode(this.countdown, SmsPurpose.WITHDRAWAL)
  }

  /** Shows the fee, and asks for confirmation. */
  confirm(): void {
    if (isOccupied()) return
    if (this.missing) return Toast.show(this.missing, 'bottom')
    const { service_service_charge, service_charge_desc } = this.payee!
    const fee = feeOf(this.item.score, service_service_charge)
    void present(feePopup, { fee, desc: service_charge_desc, pay: this.pay })
  }

  /** Books the withdrawal. If that fails, the popup that asked for it stays open for another try. */
  async pay(closeQuestion: () => void): Promise<void> {
    try {
      const prepare = async () => {
        if (this.isEdit) await this.#saveAccount()
      }
      const isBooked = await book(() => Net.exchangeCash({ id: this.item.id }), prepare)
      closeQuestion()
      const isHere = this.#isOpen && Navigator.topName === 'EXCHANGE_APPLY'
      if (isBooked && isHere) return void this.#succeeded()
      if (isBooked) return Toast.show('已提交兑换申请', 'center')
      tellUnsure()
      if (isHere) Navigator.replace('EXCHANGE_RECORD')
    } catch (error) {
      tellFailure(error)
    }
  }

  get #missingName(): string | null {
    const { account, real_name } = this.isEdit ? this.typed : this.payee!
    if (!account) return '请如实填写账户名哦~'
    return real_name ? null : '请如实填写真实名字哦~'
  }

  /** Saves the new account. This uses up the SMS code, so another try continues with the saved account. */
  async #saveAccount(): Promise<void> {
    const { account, real_name } = this.typed
    await surely(
      () => Net.setWithdrawAccount(this.typed),
      async () => {
        const held = await Net.getWithdrawAccount()
        return held.account === account && held.real_name === real_name
      },
    )
    runInAction(() => {
      this.payee = { ...this.payee!, account, real_name }
      this.typed = nothing
      begun.forget()
      this.isEdit = false
      this.countdown.reset()
    })
  }

  /** Opens the page that confirms the withdrawal. If the user leaves it with its buttons, this form closes, too. */
  async #succeeded(): Promise<void> {
    if (await Navigator.push('EXCHANGE_APPLY_SUCCESS')) this.close()
  }
}
