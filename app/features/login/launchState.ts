import { makeAutoObservable } from 'mobx'
import { ChannelManager } from '@/core/channel'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { routes } from '@/navigation/routeTable'
import { startBDASignalUpload } from '@/platform/analytics'
import { closeApp } from '@/platform/closeApp'
import { initSYLogin } from '@/services/login/oneKey'
import { Net } from '@/services/net'
import { startVendorKits } from '@/services/vendorKits'

/** The start of the app: the first consent, the kits that need it, the configuration, and where the user goes. */
export class LaunchState {
  /** The configuration could not be fetched. */
  isFailed = false
  /** Whoever has only just agreed looks around as a visitor first. */
  readonly #isFirstTime = !Global.profile.hasAgreeFirsttimePrivacy

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async start(): Promise<void> {
    // Its code comes while the configuration does. If it does not, opening the page tells.
    routes[this.#next]?.load().catch(() => {})
    if (this.#isFirstTime) {
      if (!(await Popup.showAppPrivacyPopup())) return closeApp()
      Global.profile.hasAgreeFirsttimePrivacy = true
    }
    void startBDASignalUpload(ChannelManager.channel)
    // Lost reports are not made up for.
    if (this.#isFirstTime) Net.reportActivation().catch(() => {})
    await startVendorKits()
    await this.enter()
  }

  /** Fetches the configuration and leaves the launch page. */
  async enter(): Promise<void> {
    this.isFailed = false
    const { session } = Global
    try {
      await SystemConfig.getOenAppConfig()
      await (Global.isLogined ? SystemConfig.getConfig() : this.#prepareOneKey())
      Navigator.replaceAll(this.#next)
    } catch {
      // Where the session has ended, the login page is on its way.
      this.isFailed = session === Global.session
    }
  }

  get #next(): 'ROOT' | 'TOURIST_PAGE' {
    return Global.isLogined && !this.#isFirstTime ? 'ROOT' : 'TOURIST_PAGE'
  }

  async #prepareOneKey(): Promise<void> {
    Popup.showLoading('加载中,请稍后')
    if (!SystemConfig.isAuditMode) await initSYLogin().catch(() => false)
    Popup.closeLoading()
  }
}
