import type { ItemListChild, ItemOwnListChild } from '@contract/records/wallet'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 300_000

/** Sold in the mall; named after the field of the user's record that says which one he wears. */
export type ItemKind = 'avatar_frame' | 'bubble'

/** The decorations of the app: avatar frames, chat bubbles, profile effects and honours. */
const catalogue = new Held(() => Net.knapsackList(), KEPT)

/** What the user owns, by the item. */
const own = new Held(async () => {
  const { list } = await Net.knapsackOwnList()
  return new Map(list.map((item) => [item.item_id, item]))
})

function find(kind: ItemKind, id: number): ItemListChild | null {
  return (id !== 0 && catalogue.value?.[kind].find((item) => item.id === id)) || null
}

export const ItemManager = {
  catalogue,
  own,

  /** Fetches the catalogue, at most every five minutes. */
  getList: () => catalogue.get(),
  getOwn: () => own.get(),

  getOwnOnes: (itemId: number): ItemOwnListChild | null => own.value?.get(itemId) ?? null,

  /** The user has bought an item. */
  update: (item: ItemOwnListChild): void => own.change((held) => new Map(held).set(item.item_id, item)),

  /** The server has given or taken something. */
  resetOwnData: (): void => own.renew(),

  onlyGetBubble: (id: number) => find('bubble', id),
  onlyGetAvatarFrame: (id: number) => find('avatar_frame', id),
}
