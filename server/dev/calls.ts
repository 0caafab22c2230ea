import { FEMALE, VIDEO, VOICE } from '@contract/codes'
import { unlocks } from '../chat/intimacy'
import { HttpError } from '../http/body'
import type { World } from '../world'
import type { Input } from './panel'
import { accountOf } from './messages'

export const callWrites = {
  /**
   * Makes one user call another, after raising their intimacy if it is too low. A call by a woman is an invitation.
   * With `matched`, the two are connected immediately, as in a random match.
   */
  '/dev/call'(world: World, { from, to, type = VIDEO, matched }: Input) {
    const caller = accountOf(world, from, 'from')
    const callee = accountOf(world, to, 'to')
    if (caller === callee) throw new HttpError(400, 'from and to: two users')
    if (!world.isOnline(caller)) throw new HttpError(400, 'from: not online')
    if (type !== VIDEO && type !== VOICE) throw new HttpError(400, 'type: 1 video, 2 voice')
    if (matched) return world.calls.match(caller, callee, type)
    const { intimacy } = world
    if (intimacy.of(caller.id, callee.id) < unlocks.call) intimacy.set(caller.id, callee.id, unlocks.call)
    return world.calls.place(caller, callee, { type, isInvitation: caller.sex === FEMALE })
  },

  /** Answers a call for a user, who need not have a window. */
  '/dev/answer'(world: World, { id }: Input) {
    const callee = accountOf(world, id, 'id')
    const call = world.calls.of(callee)
    if (!call) throw new HttpError(400, 'id: nobody calls this user')
    return world.calls.answer(callee, call.placed.id)
  },
}
