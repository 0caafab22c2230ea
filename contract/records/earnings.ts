import { any, dict, type Infer, int, list, num, opt, record, str } from '../codec'

/** What a user can exchange points for. */
export const ExchangeItem = record({
  id: int,
  score: int, // price in points, without the fee
  num: int, // yuan or coins received, depending on `type`
  type: int, // 1 cash, 2 coins
  is_quick: int, // 1: cash that is paid as soon as it is approved
})
export type ExchangeItem = Infer<typeof ExchangeItem>

export const ExchangeRsp = record({
  exchange_list: list(ExchangeItem),
  week_task: opt(dict(any)),
  today_user_dot: num, // points earned today
  yesterday_user_dot: num,
  in_transit: num, // points that the user can still earn by answering messages
  on_avail_dot: num, // points lost today, since messages were not answered in time
  super_invite_id: int,
  detail: dict(any), // texts: "online" explains `in_transit`, "no_avail" `on_avail_dot`, "apply" withdrawals
  open_week_task: int,
})
export type ExchangeRsp = Infer<typeof ExchangeRsp>

/** The account that receives the user's withdrawals, and the fee for them. */
export const WithdrawAccountRsp = record({
  account: str,
  real_name: str,
  service_base: int,
  service_base_charge: int,
  service_service_charge: num, // fee in percent of the points
  service_charge_desc: str,
})
export type WithdrawAccountRsp = Infer<typeof WithdrawAccountRsp>

/** `code` is an SMS code, `card_number` the number of the identity card. */
export const WithdrawAccountReq = record({ account: str, real_name: str, code: str, card_number: str })
export type WithdrawAccountReq = Infer<typeof WithdrawAccountReq>

export const CheckExchangePrivacyRsp = record({
  status: int, // 0 contract not yet accepted
  agreement: str, // address of the contract page
  title: str,
})
export type CheckExchangePrivacyRsp = Infer<typeof CheckExchangePrivacyRsp>

export const ExchangeRecordItem = record({
  id: int,
  price: int, // points, without the fee
  num: int, // yuan or coins received, depending on `type`
  service_charge: num, // points
  finish_time: str,
  create_time: str,
  status: int, // 1 reviewing, 2 refused, 3 being paid, 4 done, 5 failed, 6 failed and points returned
  type: int, // 1 cash, otherwise coins
  reason: str,
})
export type ExchangeRecordItem = Infer<typeof ExchangeRecordItem>

export const ExchangeRecordRsp = record({ list: list(ExchangeRecordItem), last_id: int })
export type ExchangeRecordRsp = Infer<typeof ExchangeRecordRsp>

/** An entry in the ledger of coins. In `tip`, the part in square brackets is highlighted. */
export const UserCoinRecordItem = record({ id: int, change_num: num, tip: str, create_time: str })
export type UserCoinRecordItem = Infer<typeof UserCoinRecordItem>

export const UserCoinRecordRsp = record({ list: list(UserCoinRecordItem), last_id: int })
export type UserCoinRecordRsp = Infer<typeof UserCoinRecordRsp>

export const UserScoreRecordItem = record({
  ...UserCoinRecordItem.shape,
  status: int, // 1 still open, 2 credited, 3 lost or refused, 4 exchanged
  reason: str, // why the points were lost, or the exchange refused
  extra_tip: str,
  device_type: int, // 2: the payer has an iPhone, whose store keeps a part of the price
  send_time: opt(str), // only of open entries: when they are expected to be settled
})
export type UserScoreRecordItem = Infer<typeof UserScoreRecordItem>

export const UserScoreRecordRsp = record({ list: list(UserScoreRecordItem), last_id: int })
export type UserScoreRecordRsp = Infer<typeof UserScoreRecordRsp>

/** A title that women can earn. `score` is the range of growth points for it, `detail` what the title brings. */
export const FemaleGrowUpItem = record({ name: str, score: str, detail: str })
export type FemaleGrowUpItem = Infer<typeof FemaleGrowUpItem>

/** What growth points are given for (`key`), and how many (`val`). */
export const FemaleGrowUpRuleItem = record({ key: str, val: str })
export type FemaleGrowUpRuleItem = Infer<typeof FemaleGrowUpRuleItem>

/** Growth points only count for titles. They are not the points that can be exchanged. */
export const FemaleGrowUpRsp = record({
  score: num, // growth points of this week
  last_score: num,
  last_level: str, // title earned last week, which holds this week; empty: the first of `list`
  rule_desc: str,
  list: list(FemaleGrowUpItem),
  rule: list(FemaleGrowUpRuleItem),
})
export type FemaleGrowUpRsp = Infer<typeof FemaleGrowUpRsp>
