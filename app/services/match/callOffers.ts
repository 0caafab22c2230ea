import type { VideoFlipPushSignal, VideoPopupSignal } from '@contract/records/signals'
import { atLogout } from '@/core/account'
import { ReportEnum } from '@/core/enums'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { CallManager } from '../call/callManager'
import { PopupManager } from '../main/popupManager'
import { ReportManager } from '../main/reportManager'
import { VideoFlipManager } from './videoFlipManager'

/** The newest offer, while it waits until nothing else shows. Whoever was away finds only that one. */
let waiting: VideoFlipPushSignal | null = null
let isVideoShowing = false

atLogout(() => (waiting = null))

/** The server offers a man several women, whom he may ring at once. */
export function offerDialOut(offer: VideoFlipPushSignal): void {
  if (offer.list.length === 0) return
  const isQueued = waiting !== null
  waiting = offer
  if (isQueued) return
  PopupManager.tryToPopup(async () => {
    const newest = waiting
    waiting = null
    if (newest && !VideoFlipManager.isCalling) await Popup.showVideoFlipPopup(newest)
  })
}

/** The server offers a call with somebody, and her video: at once, but one at a time, and to nobody who pays or records himself. */
export function offerVideoCall(offer: VideoPopupSignal): void {
  if (CallManager.call || isVideoShowing || layers.isPaying || Navigator.isOnAir) return
  isVideoShowing = true
  ReportManager.report(ReportEnum.VIDEO_POPUP)
  void Popup.showVideoPopup(offer).finally(() => (isVideoShowing = false))
}
