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

/** Shows the unread chats with the customer service, if there are any. */
async function remindOfKefu(): Promise<void> {
  const unread = SystemConfig.kefu_user_id
    .flatMap((account) => Conversations.get(account) ?? [])
    .filter((one) => one.unread_count > 0)
  if (unread.length > 0) await Popup.showKefuMsgPopup(unread)
}

/** Whether the reminder of the customer service is being prepared, waits for its turn, or is open. */
let isReminding = false
atLogout(() => (isReminding = false))

async function checkUnreadKefuConv(): Promise<void> {
  const accounts = SystemConfig.kefu_user_id
  if (isReminding || accounts.length === 0) return
  isReminding = true
  // These chats may be too old to be in the loaded part of the list.
  await Conversations.fetch(accounts)
  PopupManager.tryToPopup(() => remindOfKefu().finally(() => (isReminding = false)))
}

/**
 * Each time the conversations come into view, reminds of unread chats with the customer service. At most once a day,
 * also warns of frauds. Returns a function that ends this.
 */
export const watchMessageTab = (): (() => void) =>
  reaction(isOnMessageTab, (isShown) => {
    if (!isShown) return
    PopupManager.tryToPopup(remindOfRisks)
    void checkUnreadKefuConv()
  })
