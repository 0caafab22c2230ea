import { VIDEO, VOICE } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { Declined } from '@/core/net/failures'
import { whileLoading } from '@/navigation/whileLoading'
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
    await whileLoading('呼叫中', (sign) => {
      const hasLeft = () => sign.isAside || !isWanted()
      const place = async () => {
        if (hasLeft()) throw new Declined('left before the request')
        const info = await request()
        if (!hasLeft()) return info
        const call_type = isVideo ? VIDEO : VOICE
        void sendEnd(info.id, () => Net.callCancel({ call_type, id: info.id })).catch(() => {})
        throw new Declined('left before the call')
      }
      return CallManager.place(place, { isCameraOff })
    })
    return true
  } catch (error) {
    tellFailure(error)
    return false
  }
}
