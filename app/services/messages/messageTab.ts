import { reaction } from 'mobx'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { formatDateTime, parseTime } from '@/core/time'
import { Popup } from '@/navigation/popup'
import { Conversations } from '../im/conversations'
import { isOnMessageTab } from '../main/mainTabs'
import { PopupManager } from '../main/popupManager'

const HOUR = 3_600_000

/** Whether a day has passed since the user was last warned of frauds. */
export function isRiskRemindDue(record: string | null, now: Date): boolean {
  const last = parseTime(record)
  return !last || Math.trunc((now.getTime() - last.getTime()) / HOUR) >= 24
}

async function remindOfRisks(): Promise<void> {
  const { profile } = Global
  const now = new Date()
  if (SystemConfig.isAuditMode || !isRiskRemindDue(profile.riskRemindRecord, now)) return
  profile.riskRemindRecord = formatDateTime(now)
  await Popup.showRiskRemindPopup()
}

/** Reminds of what the customer service has written. */
async function checkUnreadKefuConv(): Promise<void> {
  const accounts = SystemConfig.kefu_user_id
  const conversations = accounts.length > 0 ? await Conversations.fetch(accounts) : null
  const unread = conversations?.filter((one) => one.unread_count > 0) ?? []
  if (unread.length > 0) PopupManager.tryToPopup(() => Popup.showKefuMsgPopup(unread))
}

/** Tells what there is to tell whenever the conversations come into view. Returns how it ends. */
export const watchMessageTab = (): (() => void) =>
  reaction(isOnMessageTab, (isShown) => {
    if (!isShown) return
    PopupManager.tryToPopup(remindOfRisks)
    void checkUnreadKefuConv()
  })
