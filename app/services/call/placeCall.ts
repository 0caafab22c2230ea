import { VIDEO, VOICE } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { Declined } from '@/core/net/failures'
import { loading } from '@/navigation/loading'
import { Popup } from '@/navigation/popup'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { sendEnd } from './callEnds'
import { CallManager } from './callManager'
import { requestForPlacing } from './devices'

interface Wish {
  isVideo: boolean
  isCameraOff?: boolean
  /** Whether the user still waits for it. */
  isWanted?: () => boolean
}

/** Places a call with this request, under the loading sign; the back key cancels it. False: the user knows why. */
export async function placeCall(
  request: () => Promise<CallInfo>,
  { isVideo, isCameraOff, isWanted = () => true }: Wish,
): Promise<boolean> {
  if (CallManager.isBusy()) return false
  try {
    await requestForPlacing(isVideo)
    if (!isWanted() || CallManager.isBusy()) return false
    Popup.showLoading('呼叫中')
    const place = async () => {
      const info = await request()
      if (loading.desc !== null && isWanted()) return info
      const call_type = isVideo ? VIDEO : VOICE
      void sendEnd(() => Net.callCancel({ call_type, id: info.id })).catch(() => {})
      throw new Declined('left before the call')
    }
    await CallManager.place(place, { isCameraOff })
    return true
  } catch (error) {
    tellFailure(error)
    return false
  } finally {
    Popup.closeLoading()
  }
}
