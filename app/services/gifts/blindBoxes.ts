import type { BlindBoxRankItem, BoxInfoRsp } from '@contract/records/gifts'
import { makeAutoObservable, observable } from 'mobx'
import { atLogout } from '@/core/account'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { Net } from '../net'

const INFO_KEPT = 1_200_000
const RANK_KEPT = 600_000
const RANK_PAGE = 10

type Rank = PagedList<BlindBoxRankItem>

/** What the blind boxes may hold, and what has come out of them. */
class BlindBoxService {
  readonly #infos = observable(new Map<number, BoxInfoRsp>(), { deep: false })
  readonly #infoTimes = new Map<number, number>()
  readonly #ranks = new Map<number, { list: Rank; time: number }>()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The details as they are held. */
  info(boxId: number): BoxInfoRsp | null {
    return this.#infos.get(boxId) ?? null
  }

  /** Fetches the details where there are none, or old ones. */
  async getBlindBoxInfo(boxId: number, now = Date.now()): Promise<void> {
    if (now - (this.#infoTimes.get(boxId) ?? -Infinity) < INFO_KEPT) return
    this.#infos.set(boxId, await Net.boxInfo({ id: boxId }))
    this.#infoTimes.set(boxId, now)
  }

  /** The draws of a box, which load page by page. After ten minutes they are asked for anew. */
  getBlindBoxRank(boxId: number, now = Date.now()): Rank {
    const held = this.#ranks.get(boxId)
    if (held && now - held.time < RANK_KEPT) return held.list
    const list: Rank = new PagedList({
      load: byPageNumber(RANK_PAGE, async (page) => (await Net.blindBoxRank({ id: boxId, page })).list),
      keyOf: ({ id }) => id,
    })
    this.#ranks.set(boxId, { list, time: now })
    return list
  }

  clear(): void {
    this.#infos.clear()
    this.#infoTimes.clear()
    this.#ranks.clear()
  }
}

export const BlindBoxes = new BlindBoxService()

atLogout(BlindBoxes.clear)
