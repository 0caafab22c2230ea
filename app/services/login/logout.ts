import { CallManager } from '../call/callManager'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { backToLogin } from './returnToLogin'

/** Signs out, but not out of a call. */
export async function logout(): Promise<void> {
  if (CallManager.isBusy()) return
  try {
    await Net.logout()
    await backToLogin()
  } catch (error) {
    tellFailure(error)
  }
}
