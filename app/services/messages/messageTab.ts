import { reaction } from 'mobx'
import { atLogout } from '@/core/account'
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

/** Reminds of what the customer service has written, as far as it is still unread. */
async function remindOfKefu(): Promise<void> {
  const unread = SystemConfig.kefu_user_id
    .flatMap((account) => Conversations.get(account) ?? [])
    .filter((one) => one.unread_count > 0)
  if (unread.length > 0) await Popup.showKefuMsgPopup(unread)
}

/** The reminder is on its way, waits for its turn or shows. */
let isReminding = false
atLogout(() => (isReminding = false))

async function checkUnreadKefuConv(): Promise<void> {
  const accounts = SystemConfig.kefu_user_id
  if (isReminding || accounts.length === 0) return
  isReminding = true
  // However old they are, on whatever page of the list.
  await Conversations.fetch(accounts)
  PopupManager.tryToPopup(() => remindOfKefu().finally(() => (isReminding = false)))
}

/** Tells what there is to tell whenever the conversations come into view. Returns how it ends. */
export const watchMessageTab = (): (() => void) =>
  reaction(isOnMessageTab, (isShown) => {
    if (!isShown) return
    PopupManager.tryToPopup(remindOfRisks)
    void checkUnreadKefuConv()
  })
