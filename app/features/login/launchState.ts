import { makeAutoObservable } from 'mobx'
import { ChannelManager } from '@/core/channel'
import { Global } from '@/core/global'
import { isRequestFailure, ServerRefusal } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { getBottomTaps } from '@/navigation/bottomTaps'
import { keptPages } from '@/navigation/keptPages'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { routeDoor } from '@/navigation/routeTable'
import { whileLoading } from '@/navigation/whileLoading'
import { startBDASignalUpload } from '@/platform/analytics'
import { closeApp } from '@/platform/closeApp'
import { connectivity } from '@/platform/connectivity'
import { reportError } from '@/platform/crashReporter'
import { oneKeyLogin } from '@/platform/oneKeyLogin'
import { Net } from '@/services/net'
import { RecommendedPeople } from '@/services/home/recommendedPeople'
import { TouristPeople } from '@/services/home/touristPeople'
import { startVendorKits } from '@/services/main/vendorKits'

/** The start of the app: the first consent, the kits that need it, the configuration, and where the user goes. */
export class LaunchState {
  /** What the user waits for. `failed`: the configuration could not be fetched. */
  stage: 'consent' | 'network' | 'failed' = 'consent'
  /** What the user reads then. */
  failure = ''
  /** What has been asked for waits for the network, and then goes on by itself. */
  isOffline = !connectivity.isOnline()
  /** Whoever has only just agreed looks around as a visitor first. */
  readonly #isFirstTime = !Global.profile.hasAgreeFirsttimePrivacy
  #stopListening = () => {}

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async start(): Promise<void> {
    this.#stopListening = connectivity.onChange(() => (this.isOffline = !connectivity.isOnline()))
    // Its code comes while the configuration does. If it does not, opening the page tells.
    routeDoor(this.#next)
      .load()
      .catch(() => {})
    if (this.#isFirstTime) {
      if (!(await this.#hasAgreed())) return closeApp()
      Global.profile.hasAgreeFirsttimePrivacy = true
    }
    void startBDASignalUpload(ChannelManager.channel)
    // Lost reports are not made up for.
    if (this.#isFirstTime) Net.reportActivation().catch(() => {})
    await startVendorKits()
    await this.enter()
  }

  dispose(): void {
    this.#stopListening()
  }

  /** Fetches the configuration, and meanwhile whom the user will see. Then leaves the launch page. */
  async enter(): Promise<void> {
    this.stage = 'network'
    const { session } = Global
    const people = this.#next === 'ROOT' ? RecommendedPeople : TouristPeople
    people.list.appear()
    try {
      await Promise.all([SystemConfig.getOenAppConfig(), Global.isLogined && SystemConfig.getConfig()])
      const prepareOneKey = () => oneKeyLogin.prepare().catch(() => false)
      if (!Global.isLogined && !SystemConfig.isAuditMode) await whileLoading('加载中,请稍后', prepareOneKey)
      // Without the code of its first tab the main frame would be an empty page.
      const [home] = getBottomTaps(true)
      if (this.#next === 'ROOT') await home.page.load().catch(() => {})
      Navigator.replaceAll(this.#next)
      keptPages.open()
    } catch (error) {
      if (!isRequestFailure(error)) reportError(error)
      // Where the session has ended, the login page is on its way.
      if (session !== Global.session) return
      this.failure = error instanceof ServerRefusal ? error.reason : '网络连接失败,请检查网络后重试'
      this.stage = 'failed'
    }
  }

  /** It closes without an answer where its code could not be loaded. Then it opens again. */
  async #hasAgreed(): Promise<boolean> {
    return (await Popup.showAppPrivacyPopup()) ?? this.#hasAgreed()
  }

  get #next(): 'ROOT' | 'TOURIST_PAGE' {
    return Global.isLogined && !this.#isFirstTime ? 'ROOT' : 'TOURIST_PAGE'
  }
}
