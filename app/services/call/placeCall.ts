import { type CallType, VIDEO, VOICE } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { ReportEnum } from '@/core/enums'
import { Declined, TransportFailure } from '@/core/net/failures'
import { whileLoading } from '@/navigation/whileLoading'
import { imClient } from '../im/imClient'
import { ReportManager } from '../main/reportManager'
import { GrabChatManager } from '../match/grabChatManager'
import { tellCallFailure } from './tellCallFailure'
import { UserStatusManager } from '../mine/userStatusManager'
import { Net } from '../net'
import type { Arrival } from './call'
import { type EndRequest, sendEnd } from './callEnds'
import { CallManager } from './callManager'
import { requestForPlacing } from './devices'

export interface ShownPrice {
  /** Coins a minute; 0 if the call was shown as free, or without a price. */
  coin: number
  /** Replaces the price on the screen when the call costs more. */
  correct(coin: number): void
}

interface Wish {
  isVideo: boolean
  /** The price that the payer was shown. */
  shown?: ShownPrice
  isCameraOff?: boolean
  isWanted?: () => boolean
}

/**
 * Whether the call costs more than was shown; if so, corrects the price on the screen. The price, a coupon or the
 * user's membership may have changed since.
 */
function correctPrice(shown: ShownPrice, { free, coin }: CallInfo): boolean {
  if (free || coin <= shown.coin) return false
  shown.correct(coin)
  UserStatusManager.resetAccountOtherInfo()
  return true
}

/** Takes back a call that rings at the peer, but is not open here. */
const cancel = (call_type: CallType, { id }: CallInfo) =>
  void sendEnd(id, (options) => Net.callCancel({ call_type, id }, options)).catch(() => {})

/**
 * Handles a failed request for a call. If only the reply was lost, the call may be ringing at the peer, and is
 * cancelled. Always throws `error`.
 */
function endUnheard(error: unknown, call_type: CallType): never {
  const settle = error instanceof TransportFailure && error.settle
  if (settle) {
    const find: EndRequest = async (options) => {
      const info = (await settle(options?.signal)) as CallInfo | null
      if (info) cancel(call_type, info)
      return { id: 0 }
    }
    void sendEnd(0, find).catch(() => {})
  }
  throw error
}

/**
 * Places a call with `request`, and ends any wait for a match. The back key cancels the call while the loading sign is
 * shown. Returns false if there is no call; the user then knows why.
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
      const hasLeft = () => sign.isAside || !isWanted() || imClient.isReplaced
      const arrival: Arrival = { isCameraOff }
      const place = async () => {
        if (hasLeft()) throw new Declined('left before the request')
        const info = await request().catch((error) => endUnheard(error, call_type))
        // Does nothing for women, who only send invitations.
        ReportManager.report(isVideo ? ReportEnum.CHAT_VIDEO : ReportEnum.CHAT_VOICE)
        arrival.isDearer = shown && correctPrice(shown, info)
        if (!hasLeft()) return info
        cancel(call_type, info)
        throw new Declined('left before the call')
      }
      return CallManager.place(place, arrival)
    })
    return true
  } catch (error) {
    tellCallFailure(error)
    return false
  }
}
