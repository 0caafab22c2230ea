import { SystemConfig } from '@/core/systemConfig'
import { onLifecycle } from '@/platform/lifecycle'
import { Net } from './net'
import { UserStatusManager } from './userStatusManager'

/** Starts everything that a signed-in user needs. Runs each time the main frame opens. Returns how it ends. */
export function initModule(): () => void {
  // The main frame has the user already; a fresher record may arrive later.
  void Net.getUserInfo().catch(() => {})
  SystemConfig.init({ tourist: false })
  UserStatusManager.init()
  return onLifecycle((state) => UserStatusManager.handleAppState(state))
}
