import { FEMALE, MALE } from '@contract/codes'
import { makeAutoObservable } from 'mobx'
import { ReportEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { formatDate } from '@/core/time'
import { untilLoaded } from '@/core/untilLoaded'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { whileLoading } from '@/navigation/whileLoading'
import { InstallManager } from '@/services/main/installManager'
import { loadUserInfo } from '@/services/login/enter'
import { LoginModel } from '@/services/login/loginModel'
import { Net } from '@/services/net'
import { ReportManager } from '@/services/main/reportManager'
import { tellFailure } from '@/services/tellFailure'

/** The first profile of a new user. */
export class FillInfoState {
  sex = MALE
  nickname = ''
  birthday = new Date(2000, 0, 1)
  inviteCode = InstallManager.wakeupInviteCode || InstallManager.installInviteCode || ''
  onlineCount = 0
  /** The nickname that the server proposed last, and its id. */
  #suggestion = { nickname: '', id: 0 }

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get canComplete(): boolean {
    return this.nickname !== ''
  }

  start(): void {
    ReportManager.report(ReportEnum.INIT_REG)
    void this.randomNickname()
    void this.#countOnline()
  }

  /** Suggests a nickname for a man, unless he has typed one while the request was running. */
  async randomNickname(): Promise<void> {
    const before = this.nickname
    const suggestion = await Net.userNickname().catch(tellFailure)
    if (!suggestion || this.sex === FEMALE || this.nickname !== before) return
    this.#suggestion = suggestion
    this.nickname = suggestion.nickname
  }

  selectSex(sex: number): void {
    if (sex === this.sex) return
    this.sex = sex
    if (sex === FEMALE) this.nickname = ''
    else void this.randomNickname()
  }

  async selectBirthday(): Promise<void> {
    this.birthday = (await Popup.showDatePicker(this.birthday)) ?? this.birthday
  }

  async complete(): Promise<void> {
    if (!this.canComplete || !(await this.#mayInvite())) return
    try {
      // The profile is sent at every attempt, since the user may have changed it after the last one.
      await whileLoading('', () => this.#send())
      if (await loadUserInfo()) Navigator.replaceAll('ROOT')
    } catch (error) {
      tellFailure(error)
    }
  }

  /** Whether the profile can be sent. If it has an invitation code, the user first has to accept the terms for that. */
  async #mayInvite(): Promise<boolean> {
    if (!this.inviteCode || Global.profile.hasAgreeInvitePrivacy) return true
    if (!(await Popup.showInvitePrivacyWarnPopup())) return false
    Global.profile.hasAgreeInvitePrivacy = true
    return true
  }

  async #send(): Promise<void> {
    const { nickname, id } = this.#suggestion
    await Net.initUser({
      nickname: this.nickname,
      birthday: formatDate(this.birthday),
      sex: String(this.sex),
      invite_code: this.inviteCode,
      id: this.nickname === nickname ? id : 0,
    })
    LoginModel.clearNewFlag()
    // The configuration contains the default avatar, which depends on the sex.
    void untilLoaded(SystemConfig.forceUpdateConfig)
  }

  async #countOnline(): Promise<void> {
    await SystemConfig.checkOpenAppConfig().catch(() => {})
    this.onlineCount = SystemConfig.getCurrentOnline
  }
}
