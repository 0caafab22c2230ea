import { SmsPurpose } from '@contract/codes'
import { type Account, newAccount } from '../account'
import type { MemberContext } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { redeemCode } from '../login/handlers'
import { defaultAvatar } from '../media/files'
import { deleteUnused } from '../media/unused'
import { DAY } from '../time'
import type { World } from '../world'

export const AT_ONCE = 2
/** Users who sign in again within this time keep their account. */
const TIME_TO_THINK = 7 * DAY

/** Deletes the account now, or after `TIME_TO_THINK`. If a phone number is bound, this needs an SMS code. */
export function leave(context: MemberContext, code: string, type: number | null): void {
  const { world, me: user } = context
  if (world.calls.of(user)) throw new Refusal(403, '当前还有未结束的通话哦')
  if (user.phone) redeemCode(context, user.phone, SmsPurpose.DELETION, code)
  world.sessions.end(user.id)
  if (type === AT_ONCE) deleteAccount(world, user)
  else user.leaves_at = world.now() + TIME_TO_THINK
}

/** Deletes the accounts whose `TIME_TO_THINK` is over. */
export function deleteLeft(world: World): void {
  for (const user of world.accounts.values())
    if (user.leaves_at > 0 && user.leaves_at <= world.now()) deleteAccount(world, user)
}

/**
 * Deletes a user's profile, posts, conversations, files and relations. An empty account stays, since the lists and
 * chats of others refer to it.
 */
function deleteAccount(world: World, user: Account): void {
  const { id, sex, show_number } = user
  const { follows, blocks, greetings, hidings, watches, guards, intimacy } = world
  const links = [follows, blocks, greetings, hidings, watches, guards, intimacy]
  const { messages, sending, collected, exchanges, uploads } = world
  const { deliveries, rewards } = sending
  for (const held of [...links, messages, deliveries, rewards, collected, exchanges, uploads]) held.forget(id)
  world.commonWords.delete(id)
  world.posts.forget(user)
  world.visits.delete(id)
  for (const visitors of world.visits.values()) visitors.delete(id)
  world.dramas.forget(id)
  world.checks.forget(user)
  world.orders.forget(user)
  world.reviews.forget(user)
  const avatar = defaultAvatar(sex)
  const mark = {
    sex,
    show_number,
    avatar,
    original_avatar: avatar,
    nickname: '已注销用户',
    coin: 0,
    is_gone: true,
  }
  Object.assign(user, newAccount(id, world.now(), mark))
  deleteUnused(world, user)
}
