// Imported for its effect: at a logout it deletes the cookie of the web pages, which may be left from an earlier start.
import '../web/webToken'
import { clearLoginInfo } from '@/core/account'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { whileLoading } from '@/navigation/whileLoading'
import { oneKeyLogin } from '@/platform/oneKeyLogin'
import { forgetFiles } from '../media/forgetFiles'

let running: Promise<void> | null = null

/** `isRunning` while the user signs out. Then no message says that the session is over. */
export const signOut = { isRunning: false }

const isSigningIn = () => Navigator.topName === 'LOGIN' || Navigator.topName === 'PHONE_LOGIN'

async function leave(desc: string): Promise<void> {
  const wasSigningIn = isSigningIn()
  clearLoginInfo()
  forgetFiles()
  if (wasSigningIn) return
  if (!SystemConfig.isAuditMode) await whileLoading(desc, () => oneKeyLogin.prepare().catch(() => false))
  if (!isSigningIn()) Navigator.replaceAll('LOGIN')
}

/** Returns to the login page, only once if several requests are refused at the same time. */
const once = (desc: string) => (running ??= leave(desc).finally(() => (running = null)))

/** Returns to the login page because the server no longer accepts the session. */
export const forceToLogin = (): Promise<void> => once('正在回到登录页')

/** Returns to the login page after a logout or the deletion of the account, or when the server demands it. */
export const backToLogin = (): Promise<void> => once('正在退出')
