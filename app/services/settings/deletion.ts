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

/** What the user has confirmed. */
export interface Deletion {
  /** Of the bound phone; empty where none is bound. */
  code: string
  /** Without the time to think it over. */
  isAtOnce: boolean
}

/** Asks for the last confirmation: where a phone is bound, with the code that has just been sent to it. */
async function confirm(): Promise<Deletion | undefined> {
  const phone = UserModel.userInfo?.phone
  if (!phone) return Popup.showLogOffPopup()
  const { status } = await Net.systemSendSms({ mobile: '', type: SmsPurpose.DELETION, len: 4 })
  if (status) return Popup.showLogOffWithCodePopup(phone)
  Toast.show('验证码发送失败,请稍后重试', 'bottom')
  return undefined
}

/** The session ends with the account. */
async function isGone(): Promise<boolean> {
  try {
    await Net.getUserInfo()
    return false
  } catch (error) {
    if (isSessionOver(error)) return true
    throw error
  }
}

/** Deletes the account of the user, if he confirms it. Then only the page that says so is left. */
export async function deleteAccount(): Promise<void> {
  if (CallManager.isBusy()) return
  try {
    const deletion = await confirm()
    if (!deletion || CallManager.isBusy()) return
    const { code, isAtOnce } = deletion
    const request = { code, type: isAtOnce ? 2 : 1 }
    // The session may end here before the answer comes.
    await whileLoading('正在注销', () => surely(() => Net.logoff(request, { anySession: true }), isGone))
  } catch (error) {
    return tellFailure(error)
  }
  // Who had to ask whether it is gone is on the way to the login page already.
  if (Global.isLogined) {
    Navigator.replaceAll('ACCOUNT_LOGOUT', { isGone: true })
    clearLoginInfo()
    forgetFiles()
  }
  Toast.show('注销成功')
}
