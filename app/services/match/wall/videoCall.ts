import { CallCategory, MALE, VIDEO } from '@contract/codes'
import { Global } from '@/core/global'
import { placeCall } from '../../call/placeCall'
import { Net } from '../../net'
import { shownPrice } from './prices'

interface Start {
  /** She was offered with a price of her own. */
  isOffer?: boolean
  isCameraOff?: boolean
  /** Whether the user still waits for it. */
  isWanted?: () => boolean
}

/** Calls somebody by video, at once. True when the call page has opened; otherwise the user knows why not. */
export function callByVideo(userId: number, { isOffer, ...wish }: Start = {}): Promise<boolean> {
  if (Global.sex !== MALE) {
    const invite = () => Net.callInvite({ to_user_id: userId, call_type: VIDEO, category: CallCategory.WALL })
    return placeCall(invite, { isVideo: true, ...wish })
  }
  const category = isOffer ? CallCategory.OFFER : CallCategory.WALL
  // The price of an offer holds.
  const shown = isOffer ? undefined : shownPrice(userId)
  return placeCall(() => Net.callVideo({ to_user_id: userId, category }), { isVideo: true, shown, ...wish })
}
