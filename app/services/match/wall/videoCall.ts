import { CallCategory, MALE, VIDEO } from '@contract/codes'
import { Global } from '@/core/global'
import { placeCall } from '../../call/placeCall'
import { Net } from '../../net'
import { shownPrice } from './prices'

interface Start {
  /** The server has offered the call with this woman, at a price that does not change. */
  isOffer?: boolean
  isCameraOff?: boolean
  /** Whether the user still wants the call. */
  isWanted?: () => boolean
}

/**
 * Places a video call, or, if the user is a woman, invites the man to one. True if the call page has opened; if not,
 * the user knows why.
 */
export function callByVideo(userId: number, { isOffer, ...wish }: Start = {}): Promise<boolean> {
  if (Global.sex !== MALE) {
    const invite = () => Net.callInvite({ to_user_id: userId, call_type: VIDEO, category: CallCategory.WALL })
    return placeCall(invite, { isVideo: true, ...wish })
  }
  const category = isOffer ? CallCategory.OFFER : CallCategory.WALL
  // The price of an offer cannot have changed.
  const shown = isOffer ? undefined : shownPrice(userId)
  return placeCall(() => Net.callVideo({ to_user_id: userId, category }), { isVideo: true, shown, ...wish })
}
