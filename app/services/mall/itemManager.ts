import type { ItemListChild, ItemOwnListChild } from '@contract/records/wallet'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 300_000

/** The kinds of items that the mall sells. Each is named after the field of `UserInfo` with the id of the worn item. */
export type ItemKind = 'avatar_frame' | 'bubble'

/** The decorations of the app: avatar frames, chat bubbles, profile effects and honours. */
const catalogue = new Held(() => Net.knapsackList(), KEPT)

/** The user's items, by item id. */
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

  /** Adds an item that the user has bought. */
  update: (item: ItemOwnListChild): void => own.change((held) => new Map(held).set(item.item_id, item)),

  /** Fetches the user's items again: the server may have added or removed some. */
  resetOwnData: (): void => own.renew(),

  onlyGetBubble: (id: number) => find('bubble', id),
  onlyGetAvatarFrame: (id: number) => find('avatar_frame', id),
}
