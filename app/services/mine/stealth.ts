import { OFF, ON, PASSED } from '@contract/codes'
import { Popup } from '@/navigation/popup'
import { changeSetting } from '../settings/ownSettings'
import { UserModel } from './userModel'

export const mayHide = () => UserModel.userInfo?.real_name_auth === PASSED || UserModel.isVP()

/** Stealth ends with the membership that has allowed it. */
export const isHidden = () => UserModel.userInfo?.open_stealth === ON && mayHide()

/** Hides the user from recommendations, after telling him what that means, or shows him again. */
export async function switchStealth(isOn: boolean): Promise<void> {
  if (isOn && !(await Popup.showOpenStealthWarnPopup())) return
  await changeSetting('open_stealth', isOn ? ON : OFF)
}
