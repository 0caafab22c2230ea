/*
 * Declares the calls for buying coins and VIP, reading balances and ledgers, and exchanging
 * points. Purchases and exchanges carry `once`, since a repeated request could charge or convert
 * twice. The price list and the purchases also send the `device` header.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { IdReq, LastIdReq } from '../records/common'
import {
  CheckExchangePrivacyRsp,
  ExchangeRecordRsp,
  ExchangeRsp,
  UserCoinRecordRsp,
  UserScoreRecordRsp,
  WithdrawAccountReq,
  WithdrawAccountRsp,
} from '../records/earnings'
import {
  BuyVPReq,
  FinishRechargeRemindReq,
  RechargeBuyRsp,
  RechargeRemindData,
  RechargeRsp,
  VPConfig,
} from '../records/wallet'
import { UserAccountInfo, UserAccountOther } from '../records/user'

// Coins, VIP, points and ledgers.
export const rechargeItem = endpoint('/recharge', nothing, RechargeRsp, { header: 'device' })
export const rechargeBuy = endpoint('/recharge/buy', IdReq, RechargeBuyRsp, { header: 'device', once: true })
export const rechargeFirstBuy = endpoint('/recharge/first_buy', IdReq, RechargeBuyRsp, {
  header: 'device',
  once: true,
})
/**
 * Has its own request but shares `RechargeBuyRsp` with both recharge purchases, so one payment
 * step can serve all three.
 */
export const buyVP = endpoint('/vp/buy', BuyVPReq, RechargeBuyRsp, { header: 'device', once: true })
export const getVpConfig = endpoint('/vp', nothing, VPConfig)
export const checkRechargeRemind = endpoint('/recharge/current_remind', nothing, RechargeRemindData)
export const finishRechargeRemind = endpoint('/recharge/reply_remind', FinishRechargeRemindReq, nothing, {
  once: true,
})
export const accountInfo = endpoint('/user_account', nothing, UserAccountInfo)
export const userAccountOther = endpoint('/user_account/other', nothing, UserAccountOther)
/**
 * The ledgers and the exchange record continue from a last id and not from a page, unlike the
 * `PageReq` lists elsewhere.
 */
export const coinRecord = endpoint('/user_account/coin_record', LastIdReq, UserCoinRecordRsp)
export const scoreRecord = endpoint('/user_account/score_record', LastIdReq, UserScoreRecordRsp)
export const exchangeItem = endpoint('/exchange', nothing, ExchangeRsp)
/**
 * Both exchanges answer with the record that `accountInfo` returns, so the balance on screen can
 * be updated straight from the result.
 */
export const exchangeCoin = endpoint('/exchange/coin', IdReq, UserAccountInfo, { once: true })
export const exchangeCash = endpoint('/exchange/red_envelope', IdReq, UserAccountInfo, { once: true })
export const exchangeRecord = endpoint('/exchange/record', LastIdReq, ExchangeRecordRsp)
export const checkExchangePrivacy = endpoint('/exchange/view_contract', nothing, CheckExchangePrivacyRsp)
export const getWithdrawAccount = endpoint('/exchange/get_withdraw_account', nothing, WithdrawAccountRsp)
export const setWithdrawAccount = endpoint('/exchange/set_withdraw_account', WithdrawAccountReq, raw, {
  once: true,
})
