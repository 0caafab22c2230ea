import type { UserSimpleListItem } from '@contract/records/discovery'
import { isMember } from '../account'
import { levelOf } from '../levels'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { pageOf, personAt } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { SECOND, dateTimeText } from '../time'
import type { Guards } from './guards'

const ROWS = 15

/** Somebody as relation lists show him. */
function row({ world, me }: MemberContext, id: number): UserSimpleListItem {
  const user = world.accounts.get(id)!
  return {
    ...user,
    charm_level: levelOf(user.charm),
    wealth_level: levelOf(user.wealth),
    chat_up: world.greetings.has(me.id, id) ? 1 : 0,
    exp: world.intimacy.of(me.id, id),
    last_time: null,
    follow: world.follows.has(me.id, id) ? 1 : 0,
    coin: null,
    member_flg: isMember(user, world.now()) ? 1 : 0,
  }
}

const rows = (context: MemberContext, ids: number[], page: number) => ({
  list: pageOf(ids, page, ROWS).map((id) => row(context, id)),
})

/** Guards with their value, since the first day of their guarding. */
const guardRows = (context: MemberContext, guards: ReturnType<Guards['of']>) => ({
  list: guards.map(([id, { value, since }]) => ({
    ...row(context, id),
    exp: value,
    last_time: dateTimeText(since),
  })),
})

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
    if (type === 2) return
    // Whoever does not want to hear of somebody is not his friend either.
    world.follows.remove(me.id, user.id)
    world.follows.remove(user.id, me.id)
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

  intimacyList(context, { page }) {
    const { world, me } = context
    const { conversations } = world.messages.mailbox(me.id)
    const friends = world.intimacy
      .friendsOf(me.id)
      .map(([id]) => id)
      .filter((id) => !world.areApart(me, world.accounts.get(id)!))
    return {
      list: rows(context, friends, page).list.map((friend) => {
        const last = conversations.get(String(friend.id))?.last
        return { ...friend, last_time: last ? dateTimeText(last.timestamp * SECOND) : null }
      }),
    }
  },

  guardMineList: (context, { page }) =>
    guardRows(context, pageOf(context.world.guards.of(context.me.id), page, ROWS)),

  iGuardList: (context, { page }) =>
    guardRows(context, pageOf(context.world.guards.by(context.me.id), page, ROWS)),

  guardRank(context, { id }) {
    const { world, me } = context
    const user = id === me.id ? me : personAt(world, me, id)
    const isHidden = user !== me && user.open_hide_guardian === 1
    return guardRows(context, isHidden ? [] : world.guards.of(id))
  },

  report({ world, me }, { to_user_id, type }) {
    world.log(`举报：${me.id} → ${to_user_id ?? '-'}，原因 ${type ?? '-'}`)
  },
}
