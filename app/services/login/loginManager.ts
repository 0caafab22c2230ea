import type { LoginRsp } from '@contract/records/login'
import { makeAutoObservable } from 'mobx'
import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { oneKeyLogin } from '@/platform/oneKeyLogin'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { WxManager } from './wxManager'
import { enterAfterLogin } from './enter'

/** Milliseconds until the carrier's page opens, and until it has closed. */
const OPENING = 500
const LEAVING = 200

/**
 * The logins without an SMS code: with WeChat, or on the page of the phone's carrier, which knows the number of the
 * phone. Also keeps the consents that every login needs.
 */
class LoginService {
  /** Consent given on the login page. */
  loginPrivacyAgree = false
  /** Consent given on the SMS page. */
  phoneLoginPricacyAgree = false
  /** Whether the box for the consent on the carrier's page is ticked. */
  oneKeyPrivacyChecked = false
  /** Whether the carrier's page lies over the login page. */
  canOnekeyLogin = false
  /** Whether the carrier's page may open as soon as it is ready. */
  #isExpecting = false
  #openAuthTimer = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /**
   * Runs when the login page opens or is on top again. Resets the consents given there, and opens the carrier's page if
   * possible.
   */
  async initLogin(): Promise<void> {
    this.loginPrivacyAgree = false
    this.oneKeyPrivacyChecked = false
    this.#isExpecting = !this.canOnekeyLogin
    if (this.#isExpecting && (await oneKeyLogin.prepare()) && this.#isExpecting) this.#startOpenSYLoginAuth()
  }

  /** Closes the carrier's page and ends a WeChat login, after the login page has closed. */
  leaveLogin(): void {
    this.#stopExpecting()
    this.canOnekeyLogin = false
    WxManager.end()
  }

  /** Closes the carrier's page. */
  destroySYLoginAuth(): void {
    setTimeout(() => (this.canOnekeyLogin = false), LEAVING)
  }

  /** Opens the SMS page, and keeps the carrier's page from opening. Resolves when the SMS page has closed. */
  toPhoneLogin(): Promise<unknown> {
    this.#stopExpecting()
    return Navigator.push('PHONE_LOGIN')
  }

  /** Resets the consents when a page that asked for one has closed. */
  withdrawConsents(): void {
    this.loginPrivacyAgree = false
    this.phoneLoginPricacyAgree = false
  }

  checkIsAgreePrivacy(): boolean {
    return this.canOnekeyLogin ? this.oneKeyPrivacyChecked : this.loginPrivacyAgree
  }

  /** Signs in with the number that the carrier confirms. */
  async startSYLogin(): Promise<void> {
    if (!this.oneKeyPrivacyChecked) return Toast.show('请先同意协议并勾选哦', 'center')
    const { session } = Global
    const token = await whileLoading('', () => oneKeyLogin.getToken().catch(() => null))
    // Meanwhile, the user may have signed in by other means.
    if (session !== Global.session) return
    if (token) return this.#enter(() => Net.oneKeyLogin(token))
    Toast.show('一键登录失败', 'center')
    this.canOnekeyLogin = false
    void this.toPhoneLogin()
  }

  async toWxLogin(): Promise<void> {
    if (!this.checkIsAgreePrivacy()) {
      if (this.canOnekeyLogin) return Toast.show('请先同意协议并勾选哦', 'center')
      if (!(await Popup.showAgreemengBS('LOGIN'))) return
      this.loginPrivacyAgree = true
    }
    const { session } = Global
    const code = await WxManager.login()
    if (!code || session !== Global.session) return
    await this.#enter(() => Net.wxLogin(code))
  }

  async #enter(login: () => Promise<LoginRsp>): Promise<void> {
    try {
      await enterAfterLogin(login)
    } catch (error) {
      tellFailure(error)
    }
  }

  #stopExpecting(): void {
    this.#isExpecting = false
    clearTimeout(this.#openAuthTimer)
  }

  #startOpenSYLoginAuth(): void {
    clearTimeout(this.#openAuthTimer)
    this.#openAuthTimer = window.setTimeout(() => (this.canOnekeyLogin = true), OPENING)
  }
}

export const LoginManager = new LoginService()
