import { MALE } from '@contract/codes'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { formatDateTime, parseTime } from '@/core/time'
import { Popup } from '@/navigation/popup'
import { PopupManager } from '../main/popupManager'
import { GrabChatManager } from './grabChatManager'

const PAUSE = 12 * 60 * 60 * 1000

/** Whether a man is offered a match now. */
export function mayOfferMatch(now: Date): boolean {
  if (SystemConfig.isAuditMode || !SystemConfig.short_fast_video_popup || Global.sex !== MALE) return false
  const last = parseTime(Global.profile.grabMatchPopupRecord)
  return last === null || now.getTime() - last.getTime() >= PAUSE
}

/** Offers a random match to a man who has opened the tab with the wall of videos, unless he is waiting for one. */
export function offerMatch(): void {
  PopupManager.tryToPopup(async () => {
    const now = new Date()
    if (GrabChatManager.type !== null || !mayOfferMatch(now)) return
    Global.profile.grabMatchPopupRecord = formatDateTime(now)
    await Popup.showGrabChatMatchPopup()
  })
}
