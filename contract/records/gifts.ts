import { any, type Infer, int, list, opt, record, str } from '../codec'
import { IdRsp } from './common'
import { IMChatData } from './im'
import { UserAccountInfo } from './user'

export const GiftItem = record({
  id: int,
  name: str,
  icon: str,
  animation: str, // address of the SVGA movie that covers the screen
  desc: str,
  show_detail: int,
  price: int, // coins
  tag: int, // corner badge: 1 none, 2 "限定", 3 "稀有", 4 "专属"
  gift_type: int, // 1 ordinary gift, 2 blind box
  type: int, // 1: can be a prize of a blind box
  get_type: int,
  limit_intimacy: int, // intimacy that the pair needs for this gift
  limit_send_num: int, // how many can be given at the same time
  knapsack_num: opt(int), // how many the user owns: set by the app, null in the catalogue
})
export type GiftItem = Infer<typeof GiftItem>

export const GiftRsp = record({ list: list(GiftItem) })
export type GiftRsp = Infer<typeof GiftRsp>

export const GiftGiveReq = record({ id: int, to_user_id: int, num: int })
export type GiftGiveReq = Infer<typeof GiftGiveReq>

/** `message` is the gift's chat message, which the server has delivered. */
export const GiftGiveRsp = record({ account: UserAccountInfo, message: IMChatData })
export type GiftGiveRsp = Infer<typeof GiftGiveRsp>

export const GiveBlindBoxReq = record({ id: int, to_user_id: int })
export type GiveBlindBoxReq = Infer<typeof GiveBlindBoxReq>

export const GiveBlindBoxRsp = GiftGiveRsp
export type GiveBlindBoxRsp = GiftGiveRsp

export const KnapsackGiftGiveRsp = record({ message: IMChatData })
export type KnapsackGiftGiveRsp = Infer<typeof KnapsackGiftGiveRsp>

/** `num` pieces of a gift that the user owns. Pieces that expire at another time are a separate item. */
export const KnapsackOwnGiftItem = record({ gift_id: int, expire_time: str, num: int })
export type KnapsackOwnGiftItem = Infer<typeof KnapsackOwnGiftItem>

export const KnapsackOwnGiftRsp = record({ list: list(KnapsackOwnGiftItem) })
export type KnapsackOwnGiftRsp = Infer<typeof KnapsackOwnGiftRsp>

/** `id` is the blind box. */
export const BoxInfoReq = IdRsp
export type BoxInfoReq = IdRsp

/** One prize of a blind box. */
export const BoxInfoItem = record({
  id: int,
  box_id: int,
  gift_id: int,
  level: int, // 2: worth more than the box
  rate: str, // chance in thousandths, a decimal text
  sort: int, // order: the largest number comes first
  num: int,
})
export type BoxInfoItem = Infer<typeof BoxInfoItem>

export const BoxInfoRsp = record({
  id: int,
  title: str,
  child_data: list(BoxInfoItem),
  desc: str,
  icon: str,
  start_time: str,
  end_time: str,
  price: int, // coins
  limit_intimacy: int,
  sort: int,
})
export type BoxInfoRsp = Infer<typeof BoxInfoRsp>

export const BlindBoxRankReq = record({ id: int, page: int })
export type BlindBoxRankReq = Infer<typeof BlindBoxRankReq>

/** A prize that a user has received from a blind box, and that is worth more than the box. */
export const BlindBoxRankItem = record({
  id: int,
  create_time: str,
  level: int,
  box_id: int,
  coin: int, // price of the box
  blind_box: any,
  gift_id: int,
  gift_coin: int, // price of the prize
  gift: any, // an object with "name"
  score: str,
  to_user_id: int,
  to_user: any, // an object with "nickname"
})
export type BlindBoxRankItem = Infer<typeof BlindBoxRankItem>

export const BlindBoxRankRsp = record({ list: list(BlindBoxRankItem) })
export type BlindBoxRankRsp = Infer<typeof BlindBoxRankRsp>
