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

/** Signs out, but not out of a call. One request at a time, also when the user asks again elsewhere. */
export const logout = (): Promise<void> => (running ??= leave().finally(() => (running = null)))
