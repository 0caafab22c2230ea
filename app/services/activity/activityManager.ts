import { BannerPlace } from '@contract/codes'
import type { BannerItem } from '@contract/records/config'
import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { StaleReply } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { CallManager } from '../call/callManager'
import { isOnMessageTab, mainTabs } from '../main/mainTabs'
import { PopupManager } from '../main/popupManager'
import { ServerJumpManager } from '../main/serverJumpManager'
import { Net } from '../net'
import { TeenagersMode } from '../settings/teenagersMode'

/** Positions of the tabs with the floating entrance: home, messages, and the user's own tab. */
const TABS_WITH_ENTRANCE = [0, 3, 4]

const PAGE = 1
const WEB_PAGE = 2

/** Whether the floating entrance is shown on the current page. */
export function canShowActivityEntry(): boolean {
  if (SystemConfig.isAuditMode || TeenagersMode.isOn) return false
  if (CallManager.call || layers.top !== layers.topPage || layers.isPanelOpen) return false
  return Navigator.isOnRoot ? TABS_WITH_ENTRANCE.includes(mainTabs.ROOT_INDEX) : Navigator.isOnChatDialog
}

/** The activities that the server offers: banners in the floating entrance, and a popup. */
class ActivityService {
  /** The banners in the floating entrance. */
  list: BannerItem[] = []
  #isCarouselShown = false

  constructor() {
    makeAutoObservable(this, { list: observableRef }, { autoBind: true })
  }

  /**
   * Loads the banners when the floating entrance is first shown, and shows the popup when the message tab is first
   * opened. Returns a function that stops this.
   */
  start(): () => void {
    const stops = [
      reaction(
        canShowActivityEntry,
        (canShow) => canShow && this.list.length === 0 && void untilLoaded(this.getActivityList),
        { fireImmediately: true },
      ),
      reaction(isOnMessageTab, (isShown) => isShown && void this.showActivityCarouselPopup()),
    ]
    return () => stops.forEach((stop) => stop())
  }

  async getActivityList(): Promise<void> {
    this.list = (await Net.banner({ type: BannerPlace.ENTRANCE })).list
  }

  async showActivityCarouselPopup(): Promise<void> {
    if (this.#isCarouselShown || SystemConfig.isAuditMode) return
    this.#isCarouselShown = true
    try {
      const banners = await Net.banner({ type: BannerPlace.POPUP })
      if (banners.list.length > 0) PopupManager.tryToPopup(() => Popup.showActivityCarouselPopup(banners))
    } catch (error) {
      // Tries again when the message tab is next opened.
      if (!(error instanceof StaleReply)) this.#isCarouselShown = false
    }
  }

  open({ jump_type, jump_uri }: BannerItem): void {
    if (!jump_uri) return
    if (jump_type === PAGE) ServerJumpManager.openPage(jump_uri)
    if (jump_type === WEB_PAGE) void Navigator.push('COMMON_WEB_VIEW', jump_uri)
  }

  clear(): void {
    this.list = []
    this.#isCarouselShown = false
  }
}

export const ActivityManager = new ActivityService()

atLogout(ActivityManager.clear)
