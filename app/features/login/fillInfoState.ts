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

  /** Proposes a nickname, unless the user has typed meanwhile. */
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
      // Also what has been sent before: he may have corrected it since.
      await whileLoading('', () => this.#send())
      if (await loadUserInfo()) Navigator.replaceAll('ROOT')
    } catch (error) {
      tellFailure(error)
    }
  }

  /** An invitation has terms of its own. */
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
    // Women have a default avatar of their own.
    void untilLoaded(SystemConfig.forceUpdateConfig)
  }

  async #countOnline(): Promise<void> {
    await SystemConfig.checkOpenAppConfig().catch(() => {})
    this.onlineCount = SystemConfig.getCurrentOnline
  }
}
