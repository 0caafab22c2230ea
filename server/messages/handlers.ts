import { isMember } from '../account'
import type { MemberHandlers } from '../api/handlers'
import { pageOf } from '../api/lookup'
import { levelOf } from '../levels'
import { charmLevel } from '../relations/shown'
import { dateTimeText } from '../time'

const ROWS = 15
const HITS = 50

export const messageTab = {
  recentVisit({ world, me }, { page }) {
    const visits = [...(world.visits.get(me.id) ?? [])].sort(([, a], [, b]) => b.last - a.last)
    if (page === 1) for (const [, visit] of visits) visit.isSeen = true
    return {
      list: pageOf(visits, page, ROWS).map(([id, { times, last }]) => {
        const visitor = world.accounts.get(id)!
        return {
          ...visitor,
          look_time: dateTimeText(last),
          charm_level: charmLevel(me, visitor),
          wealth_level: levelOf(visitor.wealth),
          num: times,
          member_flg: isMember(visitor, world.now()) ? 1 : 0,
          visit: world.visits.get(id)?.has(me.id) ? 1 : 0,
        }
      }),
    }
  },

  searchUser({ world, me }, { code }) {
    world.searches.check(me.id, world.now())
    const text = code.trim()
    const hits = world.everybody.filter(
      (account) =>
        account.id !== me.id &&
        !world.areApart(me, account) &&
        (account.show_number === text || account.phone === text || account.nickname.includes(text)),
    )
    const list = text ? hits.slice(0, HITS) : []
    return { last_id: 0, list: list.map((account) => ({ ...account, select: account.select ?? 0 })) }
  },
} satisfies MemberHandlers
