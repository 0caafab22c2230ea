import type { ItemListChild, ItemOwnListChild } from '@contract/records/wallet'
import { parseTime } from '@/core/time'
import { dayDistance2 } from '@/core/timeTexts'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { surely } from '../surely'
import { readBalances, withAccount } from '../wallet/awards'
import { type ItemKind, ItemManager } from './itemManager'

/** Days. An item that ends later than that, or has no readable end, never ends. */
const FOR_GOOD = 36_500

/** For how long an item can be worn that is bought now. */
export const termOf = ({ expire_day }: ItemListChild) => (expire_day === 0 ? '永久' : `${expire_day}天`)

/** What is left of an owned item. */
export function timeLeft({ expire_time }: ItemOwnListChild, now: number): string {
  const days = dayDistance2(expire_time, new Date(now))
  return Number(days) < FOR_GOOD ? `还有${days}天失效` : '永久'
}

/** The record of an item that the user may still wear. */
export function ownedNow(itemId: number, now = Date.now()): ItemOwnListChild | null {
  const owned = ItemManager.getOwnOnes(itemId)
  const end = parseTime(owned?.expire_time)
  return end && end.getTime() <= now ? null : owned
}

async function purchase({ id }: ItemListChild): Promise<void> {
  const isBought = async () => {
    await ItemManager.own.ask()
    if (!ownedNow(id)) return false
    readBalances()
    return true
  }
  // An attempt whose answer got lost may have counted, or another window has bought it.
  if (await isBought()) return
  await surely(
    async () => {
      const { item } = await withAccount(() => Net.knapsackBuy({ id }))
      ItemManager.update(item)
    },
    () => {
      // Nothing is for sale until it is known what the user owns.
      ItemManager.own.clear()
      return isBought()
    },
  )
}

const running = new Map<number, Promise<void>>()

/** Buys an item, once at a time wherever it was tapped. */
export function buy(item: ItemListChild): Promise<void> {
  const purchased = running.get(item.id) ?? purchase(item).finally(() => running.delete(item.id))
  running.set(item.id, purchased)
  return purchased
}

/** Puts an owned item on, in place of what was worn. */
export async function wear(kind: ItemKind, { id, item_id }: ItemOwnListChild): Promise<void> {
  await surely(
    () => Net.knapsackUse({ id }),
    async () => (await Net.getUserInfo())[kind] === item_id,
  )
  UserModel.change({ [kind]: item_id })
}
