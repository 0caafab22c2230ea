import { OFF, ON, PASSED } from '@contract/codes'
import { Popup } from '@/navigation/popup'
import { changeSetting } from '../settings/ownSettings'
import { UserModel } from './userModel'

export const mayHide = () => UserModel.userInfo?.real_name_auth === PASSED || UserModel.isVP()

/** Whether the user is hidden. If only the membership allows this, it ends with the membership. */
export const isHidden = () => UserModel.userInfo?.open_stealth === ON && mayHide()

/** Hides the user from recommendations, after a confirmation, or shows the user there again. */
export async function switchStealth(isOn: boolean): Promise<void> {
  if (isOn && !(await Popup.showOpenStealthWarnPopup())) return
  await changeSetting('open_stealth', isOn ? ON : OFF)
}
