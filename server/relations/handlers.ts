import { OFF } from '@contract/codes'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { pageOf, personAt } from '../api/lookup'
import { unlocks } from '../chat/intimacy'
import { SECOND, dateTimeText } from '../time'
import { guardRows, guardsOf, row, wallOf } from './shown'

const ROWS = 15

const rows = (context: MemberContext, ids: number[], page: number) => ({
  list: pageOf(ids, page, ROWS).map((id) => row(context, id)),
})

const newestFirst = (ids: ReadonlySet<number>) => [...ids].toReversed()

const anyone = ({ world, me }: MemberContext, id: number) => (id === me.id ? me : personAt(world, me, id))

export const relations = {
  notifyUnread({ world, me }) {
    const isNew = (id: number) => !me.seen_fans.has(id)
    const visits = [...(world.visits.get(me.id)?.values() ?? [])]
    return {
      ...me.unread,
      follow: [...world.follows.to(me.id)].filter(isNew).length,
      visit: visits.filter(({ isSeen }) => !isSeen).length,
    }
  },

  follow({ world, me }, { to_user_id, type }) {
    const user = personAt(world, me, to_user_id)
    if (type === OFF) world.follows.remove(me.id, user.id)
    else if (!world.follows.has(me.id, user.id)) {
      world.checkApart(me, user, '关注对方')
      world.intimacy.check(me, user, unlocks.follow)
      world.follows.add(me.id, user.id)
      world.tasks.followed(me, user)
    }
    return world.countersOf(me)
  },

  black({ world, me }, { to_user_id, type }) {
    const user = personAt(world, me, to_user_id)
    if (type === OFF) world.blocks.remove(me.id, user.id)
    else world.blocks.add(me.id, user.id)
    if (type === OFF) return
    // Neither follows the other any more.
    world.follows.remove(me.id, user.id)
    world.follows.remove(user.id, me.id)
    world.calls.part(me, user)
  },

  followList: (context, { page }) =>
    rows(context, newestFirst(context.world.follows.from(context.me.id)), page),

  followMineList(context, { page }) {
    const { world, me } = context
    const fans = world.follows.to(me.id)
    if (page === 1) me.seen_fans = new Set(fans)
    return rows(context, newestFirst(fans), page)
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

  guardMineList: (context, { page }) => ({ list: pageOf(guardsOf(context, context.me), page, ROWS) }),

  iGuardList: (context, { page }) => ({
    list: guardRows(context, pageOf(context.world.guards.by(context.me.id), page, ROWS)),
  }),

  guardRank: (context, { id }) => ({ list: guardsOf(context, anyone(context, id)) }),

  getGiftWall: (context, { id }) => ({ list: wallOf(context, anyone(context, id)) }),
} satisfies MemberHandlers
