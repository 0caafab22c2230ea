import { MALE, ON } from '@contract/codes'
import { EnvConfig } from '@/core/env'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { packageInfo } from '@/platform/packageInfo'

const IN_CHAT = 1

/**
 * The official account of the customer service. Null if the user cannot chat with it, as in teenager mode, or if the
 * configuration wants the web chat.
 */
function officialAccount(): ChatDialogParams | null {
  const isLocked = Global.profile.userInfo?.adolescent_mode.status === ON
  if (!Global.isLogined || isLocked || SystemConfig.use_kf_type !== IN_CHAT) return null
  const { id, avatar, nickname, sex, group_flg } = SystemConfig.getApproveAccount ?? {}
  return id ? { userId: id, avatar, nickname, sex, groupFlg: group_flg } : null
}

/** The address of the web chat. It tells the customer service who is writing. */
export function webChatAddress(): string {
  const { appName } = packageInfo
  const user = Global.isLogined ? Global.profile.userInfo : null
  const number = user?.show_number ?? '0'
  const facts = [appName, number, ...(user ? [user.sex === MALE ? '男' : '女'] : []), '安卓']
  const query = new URLSearchParams({
    u_cust_id: number,
    u_cust_name: `${user?.nickname ?? '游客'}【${facts.join('+')}】`,
    c_custom_info: `这是【${appName}】${user ? '用户' : '游客'}！！！`,
  })
  return `${EnvConfig.get('KEFU_53_URL', 'kefu/')}${EnvConfig.get('REQUEST_PACKAGE_MARK', 1)}?${query}`
}

export const KeFuManager = {
  /** Opens the customer service: a chat with the official account or, if that is not possible, a web chat. */
  startChat(): void {
    const account = officialAccount()
    if (account) void Navigator.push('CHAT_DIALOG', account)
    else void Navigator.push('KEFU_53_VIEW', webChatAddress())
  },
}
