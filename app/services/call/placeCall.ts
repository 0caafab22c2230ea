import { type CallType, VIDEO, VOICE } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { Declined, TransportFailure } from '@/core/net/failures'
import { whileLoading } from '@/navigation/whileLoading'
import { GrabChatManager } from '../match/grabChatManager'
import { UserStatusManager } from '../mine/userStatusManager'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import type { Arrival } from './call'
import { type EndRequest, sendEnd } from './callEnds'
import { CallManager } from './callManager'
import { requestForPlacing } from './devices'

export interface ShownPrice {
  /** Coins a minute; 0 where it is free, or where no price was shown. */
  coin: number
  /** It costs more than that: whatever shows the price takes this one. */
  correct(coin: number): void
}

interface Wish {
  isVideo: boolean
  /** What whoever pays was shown of the price. */
  shown?: ShownPrice
  isCameraOff?: boolean
  /** Whether the user still waits for it. */
  isWanted?: () => boolean
}

/** Whether the call costs more than he was shown. The price, a coupon or his membership may have changed since. */
function correctPrice(shown: ShownPrice, { free, coin }: CallInfo): boolean {
  if (free || coin <= shown.coin) return false
  shown.correct(coin)
  UserStatusManager.resetAccountOtherInfo()
  return true
}

/** The user is told that it has failed, but a call whose reply got lost rings all the same: it ends. */
function endUnheard(error: unknown, call_type: CallType): never {
  const settle = error instanceof TransportFailure && error.settle
  if (settle) {
    const cancel: EndRequest = async (options) => {
      const info = (await settle()) as CallInfo | null
      return info ? Net.callCancel({ call_type, id: info.id }, options) : { id: 0 }
    }
    void sendEnd(0, cancel).catch(() => {})
  }
  throw error
}

/**
 * Places a call with this request, under the loading sign; the back key cancels it. It ends every wait for a match.
 * False: the user knows why.
 */
export async function placeCall(
  request: () => Promise<CallInfo>,
  { isVideo, shown, isCameraOff, isWanted = () => true }: Wish,
): Promise<boolean> {
  if (CallManager.isBusy()) return false
  GrabChatManager.end()
  const call_type = isVideo ? VIDEO : VOICE
  try {
    await requestForPlacing(isVideo)
    if (!isWanted() || CallManager.isBusy()) return false
    await whileLoading('呼叫中', (sign) => {
      const hasLeft = () => sign.isAside || !isWanted()
      const arrival: Arrival = { isCameraOff }
      const place = async () => {
        if (hasLeft()) throw new Declined('left before the request')
        const info = await request().catch((error) => endUnheard(error, call_type))
        arrival.isDearer = shown && correctPrice(shown, info)
        if (!hasLeft()) return info
        void sendEnd(info.id, (options) => Net.callCancel({ call_type, id: info.id }, options)).catch(
          () => {},
        )
        throw new Declined('left before the call')
      }
      return CallManager.place(place, arrival)
    })
    return true
  } catch (error) {
    tellFailure(error)
    return false
  }
}
