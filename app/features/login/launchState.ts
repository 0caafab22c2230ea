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

/**
 * Starts the app: asks for the first consent, starts the vendor kits that need it, loads the configuration, and opens
 * the first page.
 */
export class LaunchState {
  /** What the user waits for. `failed`: the configuration could not be fetched. */
  stage: 'consent' | 'network' | 'failed' = 'consent'
  /** Why the configuration could not be fetched, as shown to the user. */
  failure = ''
  /** Whether the device is offline. Requests then wait for the network, and go on by themselves. */
  isOffline = !connectivity.isOnline()
  /** Whether the app first asks for consent. If so, the visitors' home page opens next, even for a signed-in user. */
  readonly #isFirstTime = !Global.profile.hasAgreeFirsttimePrivacy
  #stopListening = () => {}

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async start(): Promise<void> {
    this.#stopListening = connectivity.onChange(() => (this.isOffline = !connectivity.isOnline()))
    // Loads the code of the next page along with the configuration. If that fails, the page later offers a retry.
    routeDoor(this.#next)
      .load()
      .catch(() => {})
    if (this.#isFirstTime) {
      if (!(await this.#hasAgreed())) return closeApp()
      Global.profile.hasAgreeFirsttimePrivacy = true
    }
    void startBDASignalUpload(ChannelManager.channel)
    // A report that fails is not sent again.
    if (this.#isFirstTime) Net.reportActivation().catch(() => {})
    await startVendorKits()
    await this.enter()
  }

  dispose(): void {
    this.#stopListening()
  }

  /** Loads the configuration, and meanwhile the list of people on the next page. Then opens that page. */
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
      // The session has ended: the login page is about to open.
      if (session !== Global.session) return
      this.failure = error instanceof ServerRefusal ? error.reason : '网络连接失败,请检查网络后重试'
      this.stage = 'failed'
    }
  }

  /**
   * Whether the user accepts the app's terms. If the code of the popup could not be loaded, the popup may close without
   * an answer, and is opened again.
   */
  async #hasAgreed(): Promise<boolean> {
    return (await Popup.showAppPrivacyPopup()) ?? this.#hasAgreed()
  }

  get #next(): 'ROOT' | 'TOURIST_PAGE' {
    return Global.isLogined && !this.#isFirstTime ? 'ROOT' : 'TOURIST_PAGE'
  }
}
