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
import { tellCallFailure } from '../call/tellCallFailure'
import { VideoFlipManager } from './videoFlipManager'

/** `in_wait` of an offered man if the woman is waiting for a match herself: he is accepted without a tap. */
const AT_ONCE = 1

/** Men who look for a match, shown to women who are not waiting for one of the same type. */
export const GrabOffers = new Offers<GrabMatchInfo>(11_000)
/** Men who are calling several women at the same time. */
export const FlipOffers = new Offers<VideoFlipMatchSignal>(21_000)

/** Returns whether the user still wants the call that is being accepted. Null if no call is being accepted. */
let isWanted: (() => boolean) | null = null

const hangUp = ({ call_type: type, id }: CallInfo) =>
  void sendEnd(id, (options) => Net.grabHangup({ type, id }, options)).catch(() => {})

/** Accepts an offer with `request` and opens the call. If the user no longer wants it by then, the call is ended. */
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
    if (isStillWanted()) tellCallFailure(error)
  } finally {
    isWanted = null
  }
}

/** Accepts an offer after a tap, if the user allows the devices that the call needs. The back key cancels this. */
async function takeByHand(isVideo: boolean, begin: () => void, request: () => Promise<CallInfo>) {
  if (CallManager.isBusy()) return
  try {
    await requestForPlacing(isVideo)
  } catch (error) {
    return tellCallFailure(error)
  }
  if (CallManager.isBusy()) return
  begin()
  await whileLoading('接听中', (sign) => take(request, () => !sign.isAside && CallManager.call === null))
}

/** Connects the user with a man who is looking for a match. */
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

/**
 * Handles the signal that a man is looking for a match. If the woman is waiting for a match of this type, the window in
 * which she waits connects her without a tap. Otherwise she sees him as an offer.
 */
export function matchOffered(offer: GrabMatchInfo): void {
  const { type, to_user_id, in_wait } = offer
  if (in_wait !== AT_ONCE) return GrabOffers.add(offer)
  if (GrabChatManager.type !== type || isWanted || CallManager.call) return
  void take(
    () => Net.grabAnswer({ type, to_user_id }),
    () => GrabChatManager.type === type,
  )
}

/** Opens the call with a person whom the server has matched with the user. Hangs up if the user no longer waits. */
export function matched(info: CallInfo): void {
  if (CallManager.hasHeld(info.id)) return
  const isAwaited = GrabChatManager.type === info.call_type || VideoFlipManager.isCalling || isWanted?.()
  if (isAwaited && !CallManager.call) CallManager.receive(info, { isGrab: true })
  else hangUp(info)
}
