import type { ItemListChild, ItemListRsp } from '@contract/records/wallet'
import { FILES_ROOT } from '../media/files'
import { chance } from '../people/random'

const FRAMES = {
  sakura: '樱花烂漫',
  cat: '喵喵耳朵',
  starry: '星河入梦',
  crown: '小小皇冠',
  sky: '云朵假日',
  love: '心动时刻',
}

/** Name, and the colours from top to bottom. */
const SKINS = {
  sakura: ['樱花信笺', '#FF8FAE', '#FF5F86', ''],
  ocean: ['海风来信', '#5FB8FF', '#4A7BFF', ''],
  meadow: ['青草地', '#4FCB94', '#2BA98F', ''],
  night: ['夜空絮语', '#9A7BFF', '#7656E8', '#5A45C4'],
} as const

const FIRST_FRAME = 101
const FIRST_SKIN = 201
const DAYS = 30

const item = (id: number, name: string, icon: string, price: number): ItemListChild => ({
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
  expire_day: DAYS,
  attr: null,
})

/** Everything that people can put on. */
export const items: ItemListRsp = {
  avatar_frame: Object.entries(FRAMES).map(([picture, name], index) =>
    item(FIRST_FRAME + index, name, `frames/${picture}.svg`, 60),
  ),
  bubble: Object.entries(SKINS).map(([picture, [name, ca, cb, cc]], index) => ({
    ...item(FIRST_SKIN + index, name, `bubbles/${picture}.svg`, 40),
    attr: {
      ca,
      cb,
      cc,
      pf: `${FILES_ROOT}bubbles/${picture}_upper.svg`,
      pb: `${FILES_ROOT}bubbles/${picture}_lower.svg`,
    },
  })),
  profile_effects: [],
  honor: [],
}

/** What the person with this number wears: most go without. */
export const wornBy = (index: number) => ({
  avatar_frame: worn(chance(index, 3), FIRST_FRAME, FRAMES),
  bubble: worn(chance(index, 4), FIRST_SKIN, SKINS),
})

/** Two of five wear something. */
function worn(chance: number, first: number, kinds: object): number {
  const choice = Math.floor(chance * 2.5 * Object.keys(kinds).length)
  return choice < Object.keys(kinds).length ? first + choice : 0
}
