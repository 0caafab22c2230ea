import { any, dict, type Infer, int, list, num, opt, record, str } from '../codec'
import { TypeReq } from './common'
import { BannerItem } from './config'
import { UserAccountInfo } from './user'

/** A decoration that users can buy, such as an avatar frame or a chat bubble. */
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
  // Only of a bubble: its colours from top to bottom ("ca", "cb", "cc"), and the pictures in an upper corner ("pf") and
  // in a lower one ("pb").
  attr: opt(dict(str)),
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
  id: int, // of this entry, not of the item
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
  // Packs for a first recharge: "id", "name", "price" in yuan, and "item", a list of "type", "icon", "name" and "num".
  first_recharge: list(dict(any)),
  recharge: list(RechargeItem),
  pay_method: list(str),
  // An offer beside the packages: "desc" is its text, "jump_type" and "jump_uri" are as in `BannerItem`. "point" is "1"
  // as long as the user has not opened the offer.
  active_recharge: dict(str),
  last_recharge_price: int, // yuan; 0 if there was no recharge
  banner: list(BannerItem),
})
export type RechargeRsp = Infer<typeof RechargeRsp>

/** The type is the payment method: 1 WeChat Pay, 2 Alipay. */
export const BuyVPReq = TypeReq
export type BuyVPReq = TypeReq

/** An order that the user has still to pay at the payment provider. */
export const RechargeBuyRsp = record({
  id: int,
  price: int, // yuan
  pay_info: any, // for the provider: with WeChat Pay "prepayid", with Alipay "body"
})
export type RechargeBuyRsp = Infer<typeof RechargeBuyRsp>

export const RechargeQuestion = record({
  id: int,
  content: str,
  option: list(str),
  answer: int, // index of the right option, from 0
})
export type RechargeQuestion = Infer<typeof RechargeQuestion>

/** What the user has to confirm before the server accepts an order. */
export const RechargeRemindData = record({
  // How to confirm: "remind_fraud_popup" by a tap, "word_sure" in writing, "audio_sure" and "video_sure" by reading the
  // text aloud, "common_answer" and "high_risk_answer" by answering the questions.
  module_key: str,
  tip: str,
  sure_tip: str, // the text that the user has to write, read aloud or confirm
  question: list(RechargeQuestion),
})
export type RechargeRemindData = Infer<typeof RechargeRemindData>

/** `content` is what the user has written or answered, or the address of the recording. */
export const FinishRechargeRemindReq = record({ module_key: str, content: str })
export type FinishRechargeRemindReq = Infer<typeof FinishRechargeRemindReq>

/** The price of VIP, and its perks. */
export const VPConfig = record({
  pri: int, // yuan for one period
  ios_pri: int,
  fr_chat: int, // chat cards in each period
  chat_sl: num, // price of a message with VIP, in tenths of the usual price
  vid_sl: num, // price of a call with VIP, in tenths of the usual price
  fr_cl: int, // coupons for video calls in each period
  expire_day: int, // days of one period
  vp_give: int,
  replace: list(str), // texts of the seven perks; "%s" stands for one of the numbers above
})
export type VPConfig = Infer<typeof VPConfig>
