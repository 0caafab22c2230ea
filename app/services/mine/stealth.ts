import { Popup } from '@/navigation/popup'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'
import { UserModel } from './userModel'

const ON = 1
const OFF = 2

/** Hides the user from recommendations, after telling him what that means, or shows him again. */
export async function switchStealth(isOn: boolean): Promise<void> {
  if (isOn && !(await Popup.showOpenStealthWarnPopup())) return
  const open_stealth = isOn ? ON : OFF
  try {
    await surely(
      () => Net.setUserProfile({ open_stealth }),
      async () => (await Net.getUserInfo()).open_stealth === open_stealth,
    )
    UserModel.change({ open_stealth })
  } catch (error) {
    tellFailure(error)
  }
}
