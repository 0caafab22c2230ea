import { any, dict, type Infer, int, list, num, opt, record, str } from '../codec'

export const ExchangeItem = record({
  id: int,
  score: int, // points it costs
  num: int, // yuan or coins received, by type
  type: int, // 1 cash, 2 coins
  is_quick: int, // 1 paid at once
})
export type ExchangeItem = Infer<typeof ExchangeItem>

export const ExchangeRsp = record({
  exchange_list: list(ExchangeItem),
  week_task: opt(dict(any)),
  today_user_dot: num,
  yesterday_user_dot: num,
  in_transit: num, // today's points not yet settled
  on_avail_dot: num, // today's invalid points
  super_invite_id: int,
  detail: dict(any), // explanatory texts: "online", "no_avail", "apply"
  open_week_task: int,
})
export type ExchangeRsp = Infer<typeof ExchangeRsp>

export const WithdrawAccountRsp = record({
  account: str,
  real_name: str,
  service_base: int,
  service_base_charge: int,
  service_service_charge: num, // fee in percent of the points
  service_charge_desc: str,
})
export type WithdrawAccountRsp = Infer<typeof WithdrawAccountRsp>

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
  num: int, // yuan or coins received, by type
  service_charge: num, // points
  finish_time: str,
  create_time: str,
  status: int, // 1 reviewing, 2 refused, 3 in progress, 4 done, 5 failed, 6 failed and returned
  type: int, // 1 cash, otherwise coins
  reason: str,
})
export type ExchangeRecordItem = Infer<typeof ExchangeRecordItem>

export const ExchangeRecordRsp = record({ list: list(ExchangeRecordItem), last_id: int })
export type ExchangeRecordRsp = Infer<typeof ExchangeRecordRsp>

export const UserCoinRecordItem = record({ id: int, change_num: num, tip: str, create_time: str })
export type UserCoinRecordItem = Infer<typeof UserCoinRecordItem>

export const UserCoinRecordRsp = record({ list: list(UserCoinRecordItem), last_id: int })
export type UserCoinRecordRsp = Infer<typeof UserCoinRecordRsp>

export const UserScoreRecordItem = record({
  ...UserCoinRecordItem.shape,
  status: int, // 1 reviewing, 2 passed, 3 refused, 4 exchanged
  reason: str,
  extra_tip: str,
  device_type: int, // 2 paid through the other platform's store
  send_time: opt(str), // expected completion while reviewing
})
export type UserScoreRecordItem = Infer<typeof UserScoreRecordItem>

export const UserScoreRecordRsp = record({ list: list(UserScoreRecordItem), last_id: int })
export type UserScoreRecordRsp = Infer<typeof UserScoreRecordRsp>

export const FemaleGrowUpItem = record({ name: str, score: str, detail: str })
export type FemaleGrowUpItem = Infer<typeof FemaleGrowUpItem>

export const FemaleGrowUpRuleItem = record({ key: str, val: str })
export type FemaleGrowUpRuleItem = Infer<typeof FemaleGrowUpRuleItem>

export const FemaleGrowUpRsp = record({
  score: num, // this week
  last_score: num,
  last_level: str, // this week's title; empty: that of the first row
  rule_desc: str,
  list: list(FemaleGrowUpItem),
  rule: list(FemaleGrowUpRuleItem),
})
export type FemaleGrowUpRsp = Infer<typeof FemaleGrowUpRsp>
