import type { VideoFlipPushSignal, VideoPopupSignal } from '@contract/records/signals'
import { atLogout } from '@/core/account'
import { ReportEnum } from '@/core/enums'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { CallManager } from '../call/callManager'
import { PopupManager } from '../main/popupManager'
import { ReportManager } from '../main/reportManager'
import { afterTyping } from '../main/typing'
import { UserModel } from '../mine/userModel'
import { VideoFlipManager } from './videoFlipManager'

/** The offer that waits for other popups to close. A newer offer replaces it, so that the user sees only the latest. */
let waiting: VideoFlipPushSignal | null = null
/** The latest offer of a video call. Older ones that still wait are not shown. */
let newestVideo: VideoPopupSignal | null = null
let isVideoShowing = false

atLogout(() => (waiting = null))

/** The free offers that came while the user had a coupon. The server may also offer a free call without one. */
const byCoupon = new WeakSet<VideoFlipPushSignal | VideoPopupSignal>()

/** Whether a call was offered as free for a coupon, but the user has used the last one since. */
export const isOutdated = (offer: VideoFlipPushSignal) => byCoupon.has(offer) && !UserModel.haveFreeSpeedVideo

/** Shows a man an offer of the server: several women, whom he can call at the same time. */
export function offerDialOut(offer: VideoFlipPushSignal): void {
  if (offer.list.length === 0) return
  if (offer.coin === 0 && UserModel.haveFreeSpeedVideo) byCoupon.add(offer)
  const isQueued = waiting !== null
  waiting = offer
  if (isQueued) return
  PopupManager.tryToPopup(async () => {
    const newest = waiting
    waiting = null
    if (!newest || isOutdated(newest) || VideoFlipManager.isCalling) return
    await Popup.showVideoFlipPopup(newest)
  })
}

/**
 * Shows a man an offer of the server: a video call with a woman, whose video the popup plays. While he is writing, the
 * newest offer waits. An offer is ignored during a call, a payment or a recording, while another one is open, and if it
 * was free but the last coupon has been used.
 */
export function offerVideoCall(offer: VideoPopupSignal): void {
  newestVideo = offer
  if (offer.free === 1 && UserModel.haveFreeCallVideo) byCoupon.add(offer)
  afterTyping(() => {
    const isUsed = byCoupon.has(offer) && !UserModel.haveFreeCallVideo
    if (offer !== newestVideo || isUsed || isVideoShowing) return
    if (CallManager.call || layers.isPaying || Navigator.isOnAir) return
    isVideoShowing = true
    ReportManager.report(ReportEnum.VIDEO_POPUP)
    void Popup.showVideoPopup(offer).finally(() => (isVideoShowing = false))
  })
}
