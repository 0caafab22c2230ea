import { VIDEO } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import type { GrabMatchInfo, VideoFlipMatchSignal } from '@contract/records/signals'
import { Declined } from '@/core/net/failures'
import { whileLoading } from '@/navigation/whileLoading'
import { sendEnd } from '../call/callEnds'
import { CallManager } from '../call/callManager'
import { requestForPlacing } from '../call/devices'
import { Net } from '../net'
import { GrabChatManager } from './grabChatManager'
import { Offers } from './offers'
import { tellMatchFailure } from './tellMatchFailure'
import { VideoFlipManager } from './videoFlipManager'

/** `in_wait` of an offered match: the woman who gets it is searching herself, so it is taken without a tap. */
const AT_ONCE = 1

/** Men who look for a match, shown to women who do not wait for one. */
export const GrabOffers = new Offers<GrabMatchInfo>(11_000)
/** Men who ring several women at once. */
export const FlipOffers = new Offers<VideoFlipMatchSignal>(21_000)

/** While one is taken: tells whether the user still wants it. */
let isWanted: (() => boolean) | null = null

const hangUp = ({ call_type: type, id }: CallInfo) =>
  void sendEnd(id, (options) => Net.grabHangup({ type, id }, options)).catch(() => {})

/** Takes somebody, and opens the call. One who is no longer wanted when the server agrees is hung up unopened. */
async function take(request: () => Promise<CallInfo>, isStillWanted: () => boolean): Promise<void> {
  isWanted = isStillWanted
  try {
    await CallManager.place(
      async () => {
        const info = await request()
        if (isStillWanted() || CallManager.hasHeld(info.id)) return info
        hangUp(info)
        throw new Declined('the wait has ended')
      },
      { isGrab: true },
    )
  } catch (error) {
    if (isStillWanted()) tellMatchFailure(error)
  } finally {
    isWanted = null
  }
}

/** Takes somebody after a tap, once the devices are allowed. The back key cancels it. */
async function takeByHand(isVideo: boolean, begin: () => void, request: () => Promise<CallInfo>) {
  if (CallManager.isBusy()) return
  try {
    await requestForPlacing(isVideo)
  } catch (error) {
    return tellMatchFailure(error)
  }
  if (CallManager.isBusy()) return
  begin()
  await whileLoading('接听中', (sign) => take(request, () => !sign.isAside && CallManager.call === null))
}

/** Takes a man who looks for a match. */
export const grab = (type: number, userId: number): Promise<void> =>
  takeByHand(
    type === VIDEO,
    () => GrabOffers.remove(userId),
    () => Net.grabAnswer({ type, to_user_id: userId }),
  )

/** Answers a man who rings several women. */
export const answerFlip = ({ to_user_id: userId }: VideoFlipMatchSignal): Promise<void> =>
  takeByHand(
    true,
    () => FlipOffers.remove(userId),
    () => Net.videoFlipAnswer({ to_user_id: String(userId) }),
  )

/** A man looks for a match. Only a wait that runs here takes him by itself. */
export function matchOffered(offer: GrabMatchInfo): void {
  const { type, to_user_id, in_wait } = offer
  if (in_wait !== AT_ONCE) return GrabOffers.add(offer)
  if (GrabChatManager.type !== type || isWanted || CallManager.call) return
  void take(
    () => Net.grabAnswer({ type, to_user_id }),
    () => GrabChatManager.type === type,
  )
}

/** The server has connected the user with somebody. A call that he does not wait for any more is hung up unopened. */
export function matched(info: CallInfo): void {
  if (CallManager.hasHeld(info.id)) return
  const isAwaited = GrabChatManager.type === info.call_type || VideoFlipManager.isCalling || isWanted?.()
  if (isAwaited && !CallManager.call) CallManager.receive(info, { isGrab: true })
  else hangUp(info)
}
