import { MALE, VIDEO } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { Global } from '@/core/global'
import { Declined } from '@/core/net/failures'
import { Popup } from '@/navigation/popup'
import { sendEnd } from '../../call/callEnds'
import { CallManager } from '../../call/callManager'
import { requestForPlacing } from '../../call/devices'
import { Net } from '../../net'
import { tellFailure } from '../../tellFailure'

/** Where a call starts, as the server names it: its price follows from that. */
const WALL = 2
const OFFER = 3

interface Start {
  /** She was offered with a price of her own. */
  isOffer?: boolean
  isCameraOff?: boolean
  /** Whether the user still waits for it. */
  isWanted?: () => boolean
}

const request = (userId: number, category: number): Promise<CallInfo> =>
  Global.sex === MALE
    ? Net.callVideo({ to_user_id: userId, category })
    : Net.callInvite({ to_user_id: userId, call_type: VIDEO, category: WALL })

/** Calls somebody by video, at once. True when the call page has opened; otherwise the user knows why not. */
export async function callByVideo(
  userId: number,
  { isOffer, isCameraOff, isWanted = () => true }: Start = {},
): Promise<boolean> {
  if (CallManager.isBusy()) return false
  try {
    await requestForPlacing(true)
    if (!isWanted() || CallManager.isBusy()) return false
    Popup.showLoading('呼叫中')
    const place = async () => {
      const info = await request(userId, isOffer ? OFFER : WALL)
      if (isWanted()) return info
      void sendEnd(() => Net.callCancel({ call_type: VIDEO, id: info.id })).catch(() => {})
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
