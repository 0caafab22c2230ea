import type { LoginRsp } from '@contract/records/login'
import { Global } from '@/core/global'
import { ServerRefusal, StaleReply } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { LoginModel } from './loginModel'
import { Net } from '../net'

/**
 * Fetches the record of the signed-in user. If that fails, a popup offers another try. False if the user does not want
 * one, or if the session has ended.
 */
export async function loadUserInfo(): Promise<boolean> {
  const { session } = Global
  for (;;) {
    try {
      await whileLoading('', () => Net.getUserInfo())
      return true
    } catch (error) {
      if (session !== Global.session) return false
      const content = error instanceof ServerRefusal ? error.reason : '网络连接失败,没有取到您的资料'
      if (!(await Popup.showCommonConfirmPopup('加载失败', content, { confirmText: '重试' }))) return false
    }
  }
}

/** Signs in with `login`, then opens the form for the first profile for new users, and the main frame for others. */
export async function enterAfterLogin(login: () => Promise<LoginRsp>): Promise<void> {
  const { new_flg } = await whileLoading('', async () => {
    const reply = await login()
    Toast.show('登录成功')
    LoginModel.adopt(reply)
    const { session } = Global
    // If this fails, the main frame loads the configuration.
    await SystemConfig.getConfig().catch(() => {})
    if (session !== Global.session) throw new StaleReply('signed out meanwhile')
    return reply
  })
  if (new_flg) Navigator.replaceAll('FILLINFO')
  else if (await loadUserInfo()) Navigator.replaceAll('ROOT')
}
