import { Popup } from '@/navigation/popup'
import { changeSetting } from '../settings/ownSettings'

const ON = 1
const OFF = 2

/** Hides the user from recommendations, after telling him what that means, or shows him again. */
export async function switchStealth(isOn: boolean): Promise<void> {
  if (isOn && !(await Popup.showOpenStealthWarnPopup())) return
  await changeSetting('open_stealth', isOn ? ON : OFF)
}
