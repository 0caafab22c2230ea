import { CallManager } from '../call/callManager'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { backToLogin, signOut } from './returnToLogin'

let running: Promise<void> | null = null

async function leave(): Promise<void> {
  if (CallManager.isBusy()) return
  signOut.isRunning = true
  try {
    await Net.logout()
    await backToLogin()
  } catch (error) {
    tellFailure(error)
  } finally {
    signOut.isRunning = false
  }
}

/** Signs out, unless the user is in a call or searching for one. A second tap, also on another page, does nothing. */
export const logout = (): Promise<void> => (running ??= leave().finally(() => (running = null)))
