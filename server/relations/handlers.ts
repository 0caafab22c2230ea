import type { UserSimpleListItem } from '@contract/records/discovery'
import { type Account, isMember } from '../account'
import { levelOf } from '../levels'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { pageOf, personAt } from '../api/lookup'
import { Refusal } from '../api/refusal'

const ROWS = 15

/** One page of a relation list: the newest relation comes first. */
function rows(
  { world, me }: MemberContext,
  ids: Iterable<number>,
  page: number,
): { list: UserSimpleListItem[] } {
  const row = (user: Account): UserSimpleListItem => ({
    ...user,
    charm_level: levelOf(user.charm),
    wealth_level: levelOf(user.wealth),
    chat_up: world.greetings.has(me.id, user.id) ? 1 : 0,
    exp: world.intimacy.of(me.id, user.id),
    last_time: null,
    follow: world.follows.has(me.id, user.id) ? 1 : 0,
    coin: null,
    member_flg: isMember(user, world.now()) ? 1 : 0,
  })
  return { list: pageOf([...ids], page, ROWS).map((id) => row(world.accounts.get(id)!)) }
}

const newestFirst = (ids: ReadonlySet<number>) => [...ids].toReversed()

export const relations: MemberHandlers = {
  notifyUnread: ({ me }) => me.unread,

  follow({ world, me }, { to_user_id, type }) {
    const user = personAt(world, me, to_user_id)
    if (type === 2) world.follows.remove(me.id, user.id)
    else if (world.areApart(me, user)) throw new Refusal(403, '暂时无法关注对方')
    else if (world.follows.add(me.id, user.id)) {
      user.unread.follow++
      world.tasks.followed(me, user)
    }
    return world.countersOf(me)
  },

  black({ world, me }, { to_user_id, type }) {
    const user = personAt(world, me, to_user_id)
    if (type === 2) world.blocks.remove(me.id, user.id)
    else world.blocks.add(me.id, user.id)
  },

  followList: (context, { page }) =>
    rows(context, newestFirst(context.world.follows.from(context.me.id)), page),

  followMineList(context, { page }) {
    if (page === 1) context.me.unread.follow = 0
    return rows(context, newestFirst(context.world.follows.to(context.me.id)), page)
  },

  mutualFollowList(context, { page }) {
    const { follows } = context.world
    const fans = follows.to(context.me.id)
    const friends = newestFirst(follows.from(context.me.id)).filter((id) => fans.has(id))
    return rows(context, friends, page)
  },

  blackList: (context, { page }) =>
    rows(context, newestFirst(context.world.blocks.from(context.me.id)), page),

  intimacyList: (context, { page }) =>
    rows(
      context,
      context.world.intimacy.friendsOf(context.me.id).map(([id]) => id),
      page,
    ),

  report({ world, me }, { to_user_id, type }) {
    world.log(`举报：${me.id} → ${to_user_id ?? '-'}，原因 ${type ?? '-'}`)
  },
}
