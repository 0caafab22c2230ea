import { SmsPurpose } from '@contract/codes'
import { clearLoginInfo } from '@/core/account'
import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { CallManager } from '../call/callManager'
import { isSessionOver } from '../errorCodes'
import { forgetFiles } from '../media/forgetFiles'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'

/** What the user has entered in the last confirmation. */
export interface Deletion {
  /** The SMS code; empty if the account has no phone number. */
  code: string
  /** Whether to delete the account immediately, without the cooling-off period. */
  isAtOnce: boolean
}

/** Asks for the last confirmation. If the account has a phone number, that needs an SMS code, which is sent first. */
async function confirm(): Promise<Deletion | undefined> {
  const phone = UserModel.userInfo?.phone
  if (!phone) return Popup.showLogOffPopup()
  const { status } = await Net.systemSendSms({ mobile: '', type: SmsPurpose.DELETION, len: 4 })
  if (status) return Popup.showLogOffWithCodePopup(phone)
  Toast.show('验证码发送失败,请稍后重试', 'bottom')
  return undefined
}

/** Whether the account is deleted: its session has then ended, too. */
async function isGone(): Promise<boolean> {
  try {
    await Net.getUserInfo()
    return false
  } catch (error) {
    if (isSessionOver(error)) return true
    throw error
  }
}

/** Asks for confirmation, then deletes the account: immediately, or after the cooling-off period. */
export async function deleteAccount(): Promise<void> {
  if (CallManager.isBusy()) return
  try {
    const deletion = await confirm()
    if (!deletion || CallManager.isBusy()) return
    const { code, isAtOnce } = deletion
    const request = { code, type: isAtOnce ? 2 : 1 }
    // `anySession`, since the session may end in this window before the answer comes.
    await whileLoading('正在注销', () => surely(() => Net.logoff(request, { anySession: true }), isGone))
  } catch (error) {
    return tellFailure(error)
  }
  // If the reply got lost, `isGone` was refused, which has signed the user out and leads to the login page.
  if (Global.isLogined) {
    Navigator.replaceAll('ACCOUNT_LOGOUT', { isGone: true })
    clearLoginInfo()
    forgetFiles()
  }
  Toast.show('注销成功')
}
