import type { ItemListChild, ItemListRsp } from '@contract/records/wallet'
import { FILES_ROOT } from '../media/files'
import { chance } from '../people/random'

/** The name, the price in coins, and how many days the item lasts. */
type Offer = [name: string, price: number, days: number]
const FOR_GOOD = 0

const FRAMES: Record<string, Offer> = {
  sakura: ['樱花烂漫', 60, 30],
  cat: ['喵喵耳朵', 60, 30],
  starry: ['星河入梦', 80, 30],
  crown: ['小小皇冠', 100, 30],
  sky: ['云朵假日', 20, 7],
  love: ['心动时刻', 360, FOR_GOOD],
}

/** Chat bubbles, each with its colours from top to bottom. */
const SKINS: Record<string, [...Offer, ...colours: string[]]> = {
  sakura: ['樱花信笺', 40, 30, '#FF8FAE', '#FF5F86', ''],
  ocean: ['海风来信', 40, 30, '#5FB8FF', '#4A7BFF', ''],
  meadow: ['青草地', 15, 7, '#4FCB94', '#2BA98F', ''],
  night: ['夜空絮语', 240, FOR_GOOD, '#9A7BFF', '#7656E8', '#5A45C4'],
}

const FIRST_FRAME = 101
const FIRST_SKIN = 201

const item = (id: number, icon: string, [name, price, days]: Offer): ItemListChild => ({
  id,
  name,
  desc: null,
  icon: FILES_ROOT + icon,
  animation: null,
  sell_start_time: '',
  sell_end_time: '',
  price,
  sell_price: price,
  tag: 0,
  type: 1,
  get_type: 1,
  expire_day: days,
  attr: null,
})

/** Everything that people can put on. */
export const items: ItemListRsp = {
  avatar_frame: Object.entries(FRAMES).map(([picture, offer], index) =>
    item(FIRST_FRAME + index, `frames/${picture}.svg`, offer),
  ),
  bubble: Object.entries(SKINS).map(([picture, [name, price, days, ca, cb, cc]], index) => ({
    ...item(FIRST_SKIN + index, `bubbles/${picture}.svg`, [name, price, days]),
    attr: {
      ca: ca!,
      cb: cb!,
      cc: cc!,
      pf: `${FILES_ROOT}bubbles/${picture}_upper.svg`,
      pb: `${FILES_ROOT}bubbles/${picture}_lower.svg`,
    },
  })),
  profile_effects: [],
  honor: [],
}

/** The kinds of items that people can wear. `Account` has a field for each kind, with the id of the worn item. */
export const slots = ['avatar_frame', 'bubble'] as const

export const itemOf = (id: number): ItemListChild | undefined =>
  slots.flatMap((slot) => items[slot]).find((item) => item.id === id)

/** What the seeded person with this index wears; 0 for nothing. */
export const wornBy = (index: number) => ({
  avatar_frame: worn(chance(index, 3), FIRST_FRAME, FRAMES),
  bubble: worn(chance(index, 4), FIRST_SKIN, SKINS),
})

/** The id of an item for two in five people, and 0 for the others. */
function worn(chance: number, first: number, kinds: object): number {
  const choice = Math.floor(chance * 2.5 * Object.keys(kinds).length)
  return choice < Object.keys(kinds).length ? first + choice : 0
}
