import { type CallType, FEMALE, ON, PASSED, VIDEO } from '@contract/codes'
import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { CallManager } from '../call/callManager'
import { requestForMatch } from '../call/devices'
import { VoicePlayer } from '../media/voicePlayer'
import { UserModel } from '../mine/userModel'
import { GrabChatManager, matchPageOf } from './grabChatManager'
import { tellCallFailure } from '../call/tellCallFailure'

/** Opens the match page, if the user may start a match of this type now. If not, a popup or toast says why. */
export async function openMatchPage(type: CallType): Promise<void> {
  if (CallManager.isBusy()) return
  if (!(await requestForMatch(type === VIDEO))) return
  if (CallManager.isBusy() || GrabChatManager.isTaken(type)) return
  const { real_name_auth, open_rob_chat } = UserModel.userInfo ?? {}
  if (Global.sex === FEMALE && real_name_auth !== PASSED)
    return void Popup.showRealNameAuthRequiredPopup(true)
  if (open_rob_chat !== ON) return void Popup.showGrabChatOpenRequiredPopup()
  VoicePlayer.fprStop()
  Navigator.backTo(matchPageOf(type))
}

/** Starts to search for a match. False if that is not possible now; the user has then been told why. */
export async function startMatch(type: CallType): Promise<boolean> {
  if (CallManager.isBusy() || GrabChatManager.isTaken(type)) return false
  try {
    await GrabChatManager.match(type)
    return true
  } catch (error) {
    tellCallFailure(error)
    return false
  }
}
