import { runInAction } from 'mobx'
import { reportError } from '@/platform/crashReporter'
import { keptFiles } from '@/platform/keptFiles'
import { Global } from './global'
import { endSession } from './net/transport'

const resets: (() => void)[] = []

/** Registers a function that clears data of the account. It runs at every logout and login. */
export const atLogout = (reset: () => void): void => void resets.push(reset)

/**
 * Ends the session on this device, and clears the data of its account. Consents, drama progress and the values of the
 * beauty filters stay, since they belong to the device.
 */
export function clearLoginInfo(): void {
  endSession()
  runInAction(() =>
    Object.assign(Global.profile, {
      id: null,
      new_flg: null,
      token: null,
      im_sig: null,
      userInfo: null,
      userAccount: null,
      userAccountOther: null,
      popupManagerCache: null,
      topMsgTipPermit: true,
      msgVoicePermit: true,
      isBeautyOpen: false,
    }),
  )
  // This fails if the browser cannot store files. Then there are none to delete.
  void keptFiles.clear().catch(() => {})
  for (const reset of resets) {
    try {
      reset()
    } catch (error) {
      // A reset that fails must not stop the others, or keep the user from the login page.
      reportError(error)
    }
  }
}
