import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'

const IN_CHAT = 1

/** The official account of the customer service, as the configuration names it. */
function officialAccount(): ChatDialogParams | null {
  const { id, avatar, nickname, sex, group_flg } = SystemConfig.getApproveAccount ?? {}
  return id ? { userId: id, avatar, nickname, sex, groupFlg: group_flg } : null
}

export const KeFuManager = {
  /** Opens the customer service: a chat with the official account, or the web page of an outside service. */
  startChat(): void {
    const account = Global.isLogined && SystemConfig.use_kf_type === IN_CHAT ? officialAccount() : null
    if (account) void Navigator.push('CHAT_DIALOG', account)
    else void Navigator.push('KEFU_53_VIEW', '')
  },
}
