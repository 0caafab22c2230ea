import type { BlindBoxRankItem, BoxInfoRsp, GiftItem } from '@contract/records/gifts'
import { makeAutoObservable, observableRef } from 'mobx'
import type { PagedList } from '@/core/pagedList'
import { StaleReply } from '@/core/net/failures'
import { toShowName } from '@/core/text'
import { BlindBoxes } from '@/services/gifts/blindBoxes'
import { GiftManager } from '@/services/gifts/giftManager'

/** `type` of a gift that can come out of a blind box. */
const PRIZE = 1
/** The announcement names this many draws, one after the other. */
const ANNOUNCED = 10

export const luckyNames = ({ to_user, gift }: BlindBoxRankItem) => ({
  receiver: toShowName(String(to_user?.nickname ?? '')),
  gift: String(gift?.name ?? ''),
})

interface Prize {
  gift: GiftItem
  /** The odds in thousandths; "-" if the server sends no number. */
  rate: string
}

/** The prizes of a box that are in the catalogue, those with the highest `sort` first. */
export function prizesOf(info: BoxInfoRsp, gifts: readonly GiftItem[]): Prize[] {
  return [...info.child_data]
    .sort((a, b) => b.sort - a.sort)
    .flatMap(({ gift_id, rate }) => {
      const gift = gifts.find(({ id, type }) => id === gift_id && type === PRIZE)
      const share = rate.trim() === '' ? Number.NaN : Number(rate)
      return gift ? { gift, rate: Number.isFinite(share) ? String(Math.trunc(share)) : '-' } : []
    })
}

/** The chosen blind box. All data are looked up by its id, so that a late reply cannot appear under another box. */
export class BlindBoxState {
  hasFailed = false
  rankList: PagedList<BlindBoxRankItem>
  /** Counts the announcements of this box. */
  rankIndex = 0

  constructor(public curBoxId: number) {
    this.rankList = BlindBoxes.getBlindBoxRank(curBoxId)
    makeAutoObservable(this, { rankList: observableRef }, { autoBind: true })
  }

  get boxList(): GiftItem[] {
    return GiftManager.blindBoxList
  }

  get info(): BoxInfoRsp | null {
    return BlindBoxes.infos.of(this.curBoxId).value
  }

  get prizes(): Prize[] {
    return this.info ? prizesOf(this.info, GiftManager.giftList) : []
  }

  /** The draw that is announced. */
  get announced(): BlindBoxRankItem | null {
    const { items } = this.rankList
    return items[this.rankIndex % Math.min(items.length, ANNOUNCED)] ?? null
  }

  start(): void {
    void this.load()
  }

  async load(): Promise<void> {
    const { curBoxId, rankList } = this
    this.hasFailed = false
    if (!rankList.isLoaded) void rankList.refresh()
    try {
      await Promise.all([GiftManager.reGetGiftData(), BlindBoxes.infos.of(curBoxId).get()])
    } catch (error) {
      if (curBoxId === this.curBoxId) this.hasFailed = !(error instanceof StaleReply)
    }
  }

  switchBox(boxId: number): void {
    if (boxId === this.curBoxId) return
    this.curBoxId = boxId
    this.rankList = BlindBoxes.getBlindBoxRank(boxId)
    this.rankIndex = 0
    void this.load()
  }

  playNextRank(): void {
    this.rankIndex += 1
  }
}
