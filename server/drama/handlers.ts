import type { MemberHandlers } from '../api/handlers'
import { pageOf } from '../api/lookup'
import { Refusal } from '../api/refusal'

/** How many dramas a page of a list has. The app expects the same number: a shorter page is the last one. */
const PAGE = 10

export const dramas = {
  drama: ({ world }, { page }) => ({ list: pageOf(world.dramas.all, page, PAGE) }),

  dramaHistory: ({ world, me }, { page }) => ({ list: pageOf(world.dramas.historyOf(me), page, PAGE) }),

  dramaReport({ world, me }, { short_player_id, episodes }) {
    if (!world.dramas.watch(me, short_player_id, episodes)) throw new Refusal(404, '剧集不存在')
  },
} satisfies MemberHandlers
