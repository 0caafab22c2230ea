import type { BlindBoxRankItem } from '@contract/records/gifts'
import { atLogout } from '@/core/account'
import { HeldById } from '@/core/held'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { Net } from '../net'

const INFO_KEPT = 1_200_000
const RANK_KEPT = 600_000
const RANK_PAGE = 10

type Rank = PagedList<BlindBoxRankItem>

const ranks = new Map<number, { list: Rank; time: number }>()

/** The possible contents of the blind boxes, and what users have drawn from them. */
export const BlindBoxes = {
  infos: new HeldById((id) => Net.boxInfo({ id }), INFO_KEPT),

  /** The list of what users have drawn from a box. After ten minutes, a new list replaces it. */
  getBlindBoxRank(boxId: number, now = Date.now()): Rank {
    const held = ranks.get(boxId)
    if (held && now - held.time < RANK_KEPT) return held.list
    const list: Rank = new PagedList({
      load: byPageNumber(RANK_PAGE, async (page) => (await Net.blindBoxRank({ id: boxId, page })).list),
      keyOf: ({ id }) => id,
    })
    ranks.set(boxId, { list, time: now })
    return list
  },
}

atLogout(() => ranks.clear())
