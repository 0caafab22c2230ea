/*
 * Binds the settings endpoints to the modules that do the work, passing on the signed-in user.
 * Only the invite code is handled here, where refusals come before the first write.
 */
import type { MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { rewardInviter } from '../activity/invitePage'
import { collectedData } from './collected'
import { leave } from './deletion'
import { lock, lockState, unlock } from './guardian'
import { changeSettings, prices } from './ownSettings'

export const settings = {
  setUserProfile: ({ world, me }, request) => changeSettings(world, me, request),
  chargeSetting: () => prices,

  adolescentModeStatus: ({ me }) => lockState(me),
  adolescentModeOpen: ({ world, me }, { psw }) => lock(world, me, psw),
  adolescentModeClose: ({ world, me }, { psw }) => unlock(world, me, psw),

  // `leave` reads the code only if a phone number is bound.
  logoff: (context, { code, type }) => leave(context, code ?? '', type),

  /** Notes who has invited the user. This can be done only once. */
  bindInviteCode({ world, me }, { code }) {
    const inviter = world.findAccount(({ show_number, new_flg }) => show_number === code && !new_flg)
    if (me.invite_id !== 0) throw new Refusal(403, '您已经绑定过邀请人了')
    if (!inviter) throw new Refusal(404, '邀请码不存在')
    if (inviter === me) throw new Refusal(400, '不能绑定自己的邀请码')
    // If A was invited by B, B cannot then name A.
    if (inviter.invite_id === me.id) throw new Refusal(400, '对方是您邀请的好友')
    me.invite_id = inviter.id
    rewardInviter(world, inviter, me)
    return { id: inviter.id }
  },

  acquisition: () => collectedData,

  acquisitionRecord({ world, me }, { scene_id, last_date }) {
    // `scene_id` is an item's id from `acquisition`, and `last_date` a period code: 2 and 1 ask
    // for the nickname's uses within 7 days.
    const record = world.collected.record(me, scene_id, last_date)
    if (!record) throw new Refusal(404, '没有该项信息')
    return record
  },
} satisfies MemberHandlers
