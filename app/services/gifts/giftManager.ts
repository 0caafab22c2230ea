import type { GiftItem } from '@contract/records/gifts'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { Held } from '@/core/held'
import { Net } from '../net'
import { fetchAhead } from './fetchAhead'
import { BLIND_BOX, ownedGifts, withoutPieces } from './knapsack'

const REFRESH = 300_000

/** The gifts that can be given, and those that the user owns. */
class GiftManagerService {
  /** The catalogue; empty until it has come. */
  giftList: GiftItem[] = []
  /** The owned gifts, by lot. */
  readonly lots = new Held(async () => (await Net.knapsackOwnGift()).list)
  #timer = 0
  #request: Promise<void> | null = null

  constructor() {
    makeAutoObservable(this, { giftList: observableRef, lots: false }, { autoBind: true })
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

  /** What the user owns, each gift with its pieces. Null until both lists have come. */
  get knapsack(): GiftItem[] | null {
    const lots = this.lots.value
    return this.giftList.length > 0 && lots ? ownedGifts(this.giftList, lots, Date.now()) : null
  }

  /** Asks for the owned gifts anew: one may have come of which nobody has told. */
  async getKnapsackGift(): Promise<void> {
    await Promise.all([this.reGetGiftData(), this.lots.ask()])
  }

  /** The user has given so many pieces of an owned gift. */
  reduceKnapsack(giftId: number, num: number): void {
    this.lots.change((lots) => withoutPieces(lots, giftId, num, Date.now()))
  }

  /** The user may own more than before. */
  resetKnapsack(): void {
    this.lots.renew()
  }

  clear(): void {
    clearTimeout(this.#timer)
    this.#request = null
  }

  async #fetch(): Promise<void> {
    this.giftList = (await Net.giftItem({ id: 0, type: 1 })).list
    void fetchAhead(this.giftList)
  }
}

export const GiftManager = new GiftManagerService()

atLogout(GiftManager.clear)
