import type { GiftItem, KnapsackOwnGiftItem } from '@contract/records/gifts'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { Net } from '../net'
import { fetchAhead } from './fetchAhead'
import { BLIND_BOX, ownedGifts, withoutPieces } from './knapsack'

const REFRESH = 300_000

/** The gifts that can be given, and those that the user owns. */
class GiftManagerService {
  /** The catalogue; empty until it has come. */
  giftList: GiftItem[] = []
  /** The owned gifts, by lot. Null until they were fetched. */
  lots: KnapsackOwnGiftItem[] | null = null
  #timer = 0
  #request: Promise<void> | null = null

  constructor() {
    makeAutoObservable(this, { giftList: observableRef, lots: observableRef }, { autoBind: true })
  }

  get blindBoxList(): GiftItem[] {
    return this.giftList.filter(({ gift_type }) => gift_type === BLIND_BOX)
  }

  /** Fetches the catalogue, and again five minutes after each answer, whatever it was. */
  requestGiftDataAndSave(): Promise<void> {
    const { session } = Global
    return (this.#request ??= this.#fetch().finally(() => {
      if (session !== Global.session) return
      this.#request = null
      clearTimeout(this.#timer)
      this.#timer = window.setTimeout(() => void this.requestGiftDataAndSave(), REFRESH)
    }))
  }

  /** The catalogue, fetched where there is none. */
  async reGetGiftData(): Promise<GiftItem[]> {
    if (this.giftList.length === 0) await this.requestGiftDataAndSave()
    return this.giftList
  }

  /** The same without the blind boxes. */
  async reGetGiftDataNewAdr(): Promise<GiftItem[]> {
    return (await this.reGetGiftData()).filter(({ gift_type }) => gift_type !== BLIND_BOX)
  }

  /** What the user owns, each gift with its pieces. */
  async getKnapsackGift(): Promise<GiftItem[]> {
    await this.reGetGiftData()
    if (!this.lots?.length) this.lots = (await Net.knapsackOwnGift()).list
    return ownedGifts(this.giftList, this.lots, Date.now())
  }

  /** The user has given so many pieces of an owned gift. */
  reduceKnapsack(giftId: number, num: number): void {
    this.lots &&= withoutPieces(this.lots, giftId, num, Date.now())
  }

  /** The user may own more than before: the next look asks the server. */
  resetKnapsack(): void {
    this.lots = null
  }

  clear(): void {
    clearTimeout(this.#timer)
    this.#request = null
    this.resetKnapsack()
  }

  async #fetch(): Promise<void> {
    this.giftList = (await Net.giftItem({ id: 0, type: 1 })).list
    void fetchAhead(this.giftList)
  }
}

export const GiftManager = new GiftManagerService()

atLogout(GiftManager.clear)
