import { type CallType, VIDEO, VOICE } from '@contract/codes'
import { type Account, isMember } from '../account'
import type { Call } from './call'
import type { Start } from './calls'
import { lineFor } from './lines'
import { dateTimeText } from '../time'
import { pricesFor } from '../vip/membership'
import type { World } from '../world'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { pageOf, personAt } from '../api/lookup'
import { Refusal } from '../api/refusal'

const ROWS = 15
export const UNANSWERED = 2

export const typeOf = (type: number): CallType => {
  if (type !== VIDEO && type !== VOICE) throw new Refusal(400, '通话类型错误')
  return type
}

/** One row of the list of calls: the other user, and how the call went. */
function row(world: World, me: Account, call: Call) {
  const user = call.other(me)
  return {
    ...user,
    ...pricesFor(world, me, user),
    time: dateTimeText(call.placed.begun),
    tip: lineFor(call, me),
    call_method: me === call.placed.caller ? 1 : 2,
    call_type: call.placed.type === VIDEO ? VOICE : VIDEO, // in this list, 1 is voice and 2 is video
    status: call.answered === null ? 2 : 1,
    online: world.isOnlineFor(me, user) ? 1 : 0,
    member_flg: isMember(user, world.now()) ? 1 : 0,
  }
}

/** Calls a user, unless `me` does that too often. */
function ring({ world, me }: MemberContext, id: number, start: Start) {
  const user = personAt(world, me, id)
  world.rings.check(me.id, world.now())
  return world.calls.place(me, user, start)
}

export const calls = {
  callVideo: (context, { to_user_id, category }) => ring(context, to_user_id, { type: VIDEO, category }),
  callVoice: (context, { to_user_id }) => ring(context, to_user_id, { type: VOICE }),
  callInvite: (context, { to_user_id, call_type, category }) =>
    ring(context, to_user_id, { type: typeOf(call_type), category, isInvitation: true }),

  callAnswer: ({ world, me }, { id }) => world.calls.answer(me, id),
  callCancel: ({ world, me }, { id }) => world.calls.stop(me, id, 'cancel').stopInfo,
  callReject: ({ world, me }, { id }) => world.calls.stop(me, id, 'reject').stopInfo,
  callHangup: ({ world, me }, { id }) => world.calls.stop(me, id, 'hangup').endInfo,
  grabHangup: ({ world, me }, { id }) => world.calls.stop(me, id, 'hangup').endInfo,

  callHeart: ({ world, me }, { id }) => world.calls.keepAlive(me, id),
  startDetection: ({ world, me }, { id }) => world.calls.keepAlive(me, id),
  /** The app asks to look for a face in the user's video. This server does not do that. */
  faceDetection() {},
  faceDetectionHangup: ({ world, me }, { id, token }) => world.calls.endWithoutFace(me, id, token),

  getZegoToken: ({ world, me }) => ({ token: world.rooms.tokenFor(me) }),

  callRecord({ world, me }, { page, type }) {
    if (page === 1) me.unread.call = 0
    const past = world.calls.past(me).filter((call) => type !== UNANSWERED || call.answered === null)
    return { list: pageOf(past, page, ROWS).map((call) => row(world, me, call)) }
  },
} satisfies MemberHandlers
