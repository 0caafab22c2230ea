import { any, dict, type Infer, int, list, num, opt, record, str } from '../codec'
import { TypeReq } from './common'
import { BannerItem } from './config'
import { UserAccountInfo } from './user'

/** One decoration for sale. */
export const ItemListChild = record({
  id: int,
  name: str,
  desc: opt(str),
  icon: str,
  animation: opt(str),
  sell_start_time: str,
  sell_end_time: str,
  price: int, // coins
  sell_price: int,
  tag: int,
  type: int,
  get_type: int,
  expire_day: int, // 0 never expires
  attr: opt(dict(str)), // of a bubble: colours "ca", "cb", "cc", pictures "pf", "pb"
})
export type ItemListChild = Infer<typeof ItemListChild>

export const ItemListRsp = record({
  avatar_frame: list(ItemListChild),
  bubble: list(ItemListChild),
  profile_effects: list(ItemListChild),
  honor: list(ItemListChild),
})
export type ItemListRsp = Infer<typeof ItemListRsp>

export const ItemOwnListChild = record({
  id: int, // of the ownership, not of the item
  item_id: int,
  expire_time: str,
})
export type ItemOwnListChild = Infer<typeof ItemOwnListChild>

export const ItemOwnListRsp = record({ list: list(ItemOwnListChild) })
export type ItemOwnListRsp = Infer<typeof ItemOwnListRsp>

export const ItemBuyRsp = record({ account: UserAccountInfo, item: ItemOwnListChild })
export type ItemBuyRsp = Infer<typeof ItemBuyRsp>

/** One coin package. */
export const RechargeItem = record({
  id: int,
  price: int, // yuan
  give_coin: int, // bonus coins
  tag: int, // 2 no badge
  tag_desc: str,
  coin: int,
})
export type RechargeItem = Infer<typeof RechargeItem>

export const RechargeRsp = record({
  first_recharge: list(dict(any)), // packs: "id", "price", "name", "item" (list of "type", "icon", "name", "num")
  recharge: list(RechargeItem),
  pay_method: list(str),
  active_recharge: dict(str), // promotion chip: "desc", "point", "jump_type" (1 route, 2 web address), "jump_uri"
  last_recharge_price: int, // yuan
  banner: list(BannerItem),
})
export type RechargeRsp = Infer<typeof RechargeRsp>

/** The type is the payment method: 1 WeChat Pay, 2 Alipay. */
export const BuyVPReq = TypeReq
export type BuyVPReq = TypeReq

/** The pay order for the payment provider, not a receipt. */
export const RechargeBuyRsp = record({
  id: int,
  price: int, // yuan
  pay_info: any, // the provider's order fields
})
export type RechargeBuyRsp = Infer<typeof RechargeBuyRsp>

export const RechargeQuestion = record({
  id: int,
  content: str,
  option: list(str),
  answer: int, // index of the right option, from 0
})
export type RechargeQuestion = Infer<typeof RechargeQuestion>

/** The check that the server demands before it takes an order. */
export const RechargeRemindData = record({
  module_key: str, // remind_fraud_popup, word_sure, audio_sure, video_sure, common_answer, high_risk_answer
  tip: str,
  sure_tip: str,
  question: list(RechargeQuestion),
})
export type RechargeRemindData = Infer<typeof RechargeRemindData>

export const FinishRechargeRemindReq = record({ module_key: str, content: str })
export type FinishRechargeRemindReq = Infer<typeof FinishRechargeRemindReq>

export const VPConfig = record({
  pri: int, // yuan for one period
  ios_pri: int,
  fr_chat: int, // first figure of perk 2
  chat_sl: num, // second figure of perk 2
  vid_sl: num, // figure of perk 7
  fr_cl: int, // figure of perk 3
  expire_day: int, // days of one period
  vp_give: int,
  replace: list(str), // texts of the seven perks, "%s" stands for a figure
})
export type VPConfig = Infer<typeof VPConfig>
