import type { ItemListChild, ItemOwnListChild } from '@contract/records/wallet'
import { parseTime } from '@/core/time'
import { dayDistance2 } from '@/core/timeTexts'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { surely } from '../surely'
import { readBalances, withAccount } from '../wallet/awards'
import { type ItemKind, ItemManager } from './itemManager'

/** In days. Items that end later, or have no readable end, are shown as permanent. */
const FOR_GOOD = 36_500

/** The text for how long an item can be worn after it is bought. */
export const termOf = ({ expire_day }: ItemListChild) => (expire_day === 0 ? '永久' : `${expire_day}天`)

/** The text for how long an owned item can still be worn. */
export function timeLeft({ expire_time }: ItemOwnListChild, now: number): string {
  const days = dayDistance2(expire_time, new Date(now))
  return Number(days) < FOR_GOOD ? `还有${days}天失效` : '永久'
}

/** The record of an item that the user owns; null if there is none, or if its time is over. */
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
  // The user may own it already: bought in another window, or by an earlier attempt whose reply got lost.
  if (await isBought()) return
  await surely(
    async () => {
      const { item } = await withAccount(() => Net.knapsackBuy({ id }))
      ItemManager.update(item)
    },
    () => {
      // The reply got lost. Forgets the owned items, so that the mall sells nothing until they are loaded again.
      ItemManager.own.clear()
      return isBought()
    },
  )
}

const running = new Map<number, Promise<void>>()

/** Buys an item. A second tap on the same item meanwhile, also on another page, shares the purchase. */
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
