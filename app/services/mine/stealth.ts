import { ON, OFF } from '@contract/codes'
import { Popup } from '@/navigation/popup'
import { changeSetting } from '../settings/ownSettings'

/** Hides the user from recommendations, after telling him what that means, or shows him again. */
export async function switchStealth(isOn: boolean): Promise<void> {
  if (isOn && !(await Popup.showOpenStealthWarnPopup())) return
  await changeSetting('open_stealth', isOn ? ON : OFF)
}
