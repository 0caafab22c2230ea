import type { ItemListChild, ItemListRsp, ItemOwnListChild } from '@contract/records/wallet'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Net } from '../net'

const KEPT = 300_000

const find = (items: ItemListChild[] | undefined, id: number): ItemListChild | null =>
  (id !== 0 && items?.find((item) => item.id === id)) || null

/** The decorations of the app: avatar frames, chat bubbles, profile effects and honours, and which the user owns. */
class ItemService {
  itemList: ItemListRsp | null = null
  /** By the item. Null until it was fetched. */
  own: Map<number, ItemOwnListChild> | null = null
  #itemListTime = 0

  constructor() {
    makeAutoObservable(this, { itemList: observableRef, own: observableRef }, { autoBind: true })
  }

  /** Fetches the catalogue, at most every five minutes. */
  async getList(now = Date.now()): Promise<void> {
    if (now - this.#itemListTime < KEPT) return
    this.itemList = await Net.knapsackList()
    this.#itemListTime = now
  }

  async getOwn(): Promise<void> {
    if (this.own) return
    const { list } = await Net.knapsackOwnList()
    this.own = new Map(list.map((item) => [item.item_id, item]))
  }

  getOwnOnes(itemId: number): ItemOwnListChild | null {
    return this.own?.get(itemId) ?? null
  }

  /** The user has bought an item or put it on. */
  update(item: ItemOwnListChild): void {
    this.own = new Map(this.own).set(item.item_id, item)
  }

  /** The next look at the owned items asks the server. */
  resetOwnData(): void {
    this.own = null
  }

  onlyGetBubble(id: number): ItemListChild | null {
    return find(this.itemList?.bubble, id)
  }

  onlyGetAvatarFrame(id: number): ItemListChild | null {
    return find(this.itemList?.avatar_frame, id)
  }

  clear(): void {
    this.own = null
    this.itemList = null
    this.#itemListTime = 0
  }
}

export const ItemManager = new ItemService()

atLogout(ItemManager.clear)
