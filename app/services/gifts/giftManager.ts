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
  /** The catalogue; empty until it is loaded. */
  giftList: GiftItem[] = []
  /** The gifts that the user owns, in lots: pieces of one gift that expire together. */
  readonly lots = new Held(async () => (await Net.knapsackOwnGift()).list)
  #timer = 0
  #request: Promise<void> | null = null

  constructor() {
    makeAutoObservable(this, { giftList: observableRef, lots: false }, { autoBind: true })
  }

  get blindBoxList(): GiftItem[] {
    return this.giftList.filter(({ gift_type }) => gift_type === BLIND_BOX)
  }

  /** Fetches the catalogue now, and then every five minutes, also after a failure. */
  requestGiftDataAndSave(): Promise<void> {
    const { session } = Global
    return (this.#request ??= this.#fetch().finally(() => {
      if (session !== Global.session) return
      this.#request = null
      clearTimeout(this.#timer)
      this.#timer = window.setTimeout(() => void this.requestGiftDataAndSave(), REFRESH)
    }))
  }

  /** The catalogue. It is fetched first if it is not loaded yet. */
  async reGetGiftData(): Promise<GiftItem[]> {
    if (this.giftList.length === 0) await this.requestGiftDataAndSave()
    return this.giftList
  }

  /** The catalogue without the blind boxes. */
  async reGetGiftDataNewAdr(): Promise<GiftItem[]> {
    return (await this.reGetGiftData()).filter(({ gift_type }) => gift_type !== BLIND_BOX)
  }

  /** The gifts that the user owns, each with its `knapsack_num`. Null until the catalogue and `lots` are loaded. */
  get knapsack(): GiftItem[] | null {
    const lots = this.lots.value
    return this.giftList.length > 0 && lots ? ownedGifts(this.giftList, lots, Date.now()) : null
  }

  /** Fetches the owned gifts again, since the server may not have reported a new one. */
  async getKnapsackGift(): Promise<void> {
    await Promise.all([this.reGetGiftData(), this.lots.ask()])
  }

  /** Subtracts `num` pieces of an owned gift, after the user has given them. */
  reduceKnapsack(giftId: number, num: number): void {
    this.lots.change((lots) => withoutPieces(lots, giftId, num, Date.now()))
  }

  /** Fetches the owned gifts again, if they were loaded before. Runs when the user may own more or fewer of them. */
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
