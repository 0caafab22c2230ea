// Takes the token from the web pages at a logout, even if none was opened since the start.
import '../web/webToken'
import { clearLoginInfo } from '@/core/account'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { whileLoading } from '@/navigation/whileLoading'
import { oneKeyLogin } from '@/platform/oneKeyLogin'
import { forgetFiles } from '../media/forgetFiles'

let running: Promise<void> | null = null

/** While the user signs out it is no news to him that his session is over. */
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

/** One return at a time: several refused requests share it. */
const once = (desc: string) => (running ??= leave(desc).finally(() => (running = null)))

/** The server no longer accepts the session. */
export const forceToLogin = (): Promise<void> => once('正在回到登录页')

/** The user has signed out, or the server asks him to sign in again. */
export const backToLogin = (): Promise<void> => once('正在退出')
