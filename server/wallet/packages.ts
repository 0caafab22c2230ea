import { AwardKind } from '@contract/codes'
import type { RechargeItem } from '@contract/records/wallet'
import { gifts } from '../gifts/catalogue'
import { items } from '../mall/items'
import { type Grant, grant } from './awards'
import type { Product } from './orders'

const HOT = 1
const PLAIN = 2

const coins = (id: number, price: number, coin: number, give_coin: number, tag_desc = ''): RechargeItem => ({
  id,
  price,
  coin,
  give_coin,
  tag: tag_desc ? HOT : PLAIN,
  tag_desc,
})

/** The packages of coins. The numbers are id, price in yuan, coins, and extra coins. */
export const packages = [
  coins(1, 6, 60, 0),
  coins(2, 12, 120, 5),
  coins(3, 30, 300, 20, '热销'),
  coins(4, 50, 500, 40),
  coins(5, 98, 980, 100, '推荐'),
  coins(6, 198, 1980, 240),
  coins(7, 328, 3280, 450),
  coins(8, 648, 6480, 1000, '超值'),
  coins(9, 998, 9980, 1800),
]

interface Pack {
  id: number
  name: string
  price: number
  item: (Grant & { name: string })[]
}

const frame = (position: number, days: number) => {
  const { id, name } = items.avatar_frame[position]!
  return { type: AwardKind.ITEM, id, name, num: days }
}

const gift = (id: number, num: number) => {
  const { name } = gifts.find((one) => one.id === id)!
  return { type: AwardKind.GIFT, id, name, num }
}

/** Packs for the first recharge of a user. Each is worth more than it costs. */
export const firstPacks: Pack[] = [
  {
    id: 1,
    name: '尝鲜礼包',
    price: 1,
    item: [
      { type: AwardKind.COINS, name: '金豆', num: 30 },
      { type: AwardKind.CHAT_CARD, name: '聊天卡', num: 5 },
      frame(4, 3),
    ],
  },
  {
    id: 2,
    name: '心动礼包',
    price: 6,
    item: [
      { type: AwardKind.COINS, name: '金豆', num: 100 },
      { type: AwardKind.CHAT_CARD, name: '聊天卡', num: 10 },
      { type: AwardKind.VIDEO_COUPON, name: '视频券', num: 1 },
      frame(0, 7),
    ],
  },
  {
    id: 3,
    name: '尊享礼包',
    price: 30,
    item: [
      { type: AwardKind.COINS, name: '金豆', num: 480 },
      gift(13, 1),
      { type: AwardKind.VIDEO_COUPON, name: '视频券', num: 3 },
      frame(3, 30),
    ],
  },
]

/** The address of the picture of a gift or avatar frame; empty for other awards. */
function iconOf({ type, id }: Grant): string {
  const list = type === AwardKind.GIFT ? gifts : type === AwardKind.ITEM ? items.avatar_frame : []
  return list.find((one) => one.id === id)?.icon ?? ''
}

/** `firstPacks` as the app gets them. */
export const listedPacks = firstPacks.map(({ item, ...pack }) => ({
  ...pack,
  item: item.map((award) => ({ type: award.type, name: award.name, num: award.num, icon: iconOf(award) })),
}))

export const coinProduct = ({ id, price, coin, give_coin }: RechargeItem): Product => ({
  key: `coins ${id}`,
  name: `${coin + give_coin}金豆`,
  price,
  deliver: (world, buyer) => void world.ledger.change(buyer, { coin: coin + give_coin }, `充值[¥${price}]`),
})

export const packProduct = ({ id, name, price, item }: Pack): Product => ({
  key: `pack ${id}`,
  name,
  price,
  deliver: (world, buyer) => item.forEach((award) => grant(world, buyer, award, `首充[${name}]`)),
})
