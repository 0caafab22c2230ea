import { CallCategory, MALE, VIDEO } from '@contract/codes'
import { Global } from '@/core/global'
import { placeCall } from '../../call/placeCall'
import { Net } from '../../net'

interface Start {
  /** She was offered with a price of her own. */
  isOffer?: boolean
  isCameraOff?: boolean
  /** Whether the user still waits for it. */
  isWanted?: () => boolean
}

/** Calls somebody by video, at once. True when the call page has opened; otherwise the user knows why not. */
export const callByVideo = (userId: number, { isOffer, ...wish }: Start = {}): Promise<boolean> =>
  placeCall(
    () =>
      Global.sex === MALE
        ? Net.callVideo({ to_user_id: userId, category: isOffer ? CallCategory.OFFER : CallCategory.WALL })
        : Net.callInvite({ to_user_id: userId, call_type: VIDEO, category: CallCategory.WALL }),
    { isVideo: true, ...wish },
  )
