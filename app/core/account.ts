import { runInAction } from 'mobx'
import { reportError } from '@/platform/crashReporter'
import { keptFiles } from '@/platform/keptFiles'
import { Global } from './global'
import { endSession } from './net/transport'

const resets: (() => void)[] = []

/** Whatever belongs to an account registers here how it is emptied, where it is made. Runs at every logout. */
export const atLogout = (reset: () => void): void => void resets.push(reset)

/** Ends the session on this device: consents, report days, drama progress and beauty settings stay. */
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
  // None can be there where the browser keeps none.
  void keptFiles.clear().catch(() => {})
  for (const reset of resets) {
    try {
      reset()
    } catch (error) {
      // The others still have to be emptied, and the user to get to the login page.
      reportError(error)
    }
  }
}
