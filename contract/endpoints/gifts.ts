/*
 * Declares the calls that list gifts, give them, open up blind box details and use gifts already
 * owned. The list and the ordinary gift call send the `version` header; the others do not.
 */
import { endpoint, nothing } from '../endpoint'
import { IdReq, MapRsp } from '../records/common'
import {
  BlindBoxRankReq,
  BlindBoxRankRsp,
  BoxInfoReq,
  BoxInfoRsp,
  GiftGiveReq,
  GiftGiveRsp,
  GiftRsp,
  GiveBlindBoxReq,
  GiveBlindBoxRsp,
  KnapsackGiftGiveRsp,
  KnapsackOwnGiftRsp,
} from '../records/gifts'

// Gifts, and the knapsack: the gifts that a user owns.
export const giftItem = endpoint('/gift', IdReq, GiftRsp, { header: 'version' })
export const giftGive = endpoint('/gift/give', GiftGiveReq, GiftGiveRsp, { header: 'version', once: true })
export const giveBlindBox = endpoint('/gift/give_blind_box', GiveBlindBoxReq, GiveBlindBoxRsp, { once: true })
export const boxInfo = endpoint('/gift/box_info', BoxInfoReq, BoxInfoRsp)
export const blindBoxRank = endpoint('/gift/blind_box_rank', BlindBoxRankReq, BlindBoxRankRsp)
export const getGiftWall = endpoint('/gift/wall', IdReq, MapRsp)
export const knapsackOwnGift = endpoint('/knapsack/own_gift_list', nothing, KnapsackOwnGiftRsp)
/**
 * Takes the same request as `giftGive` but answers with its own record, so the two results cannot
 * be handled as one type.
 */
export const knapsackUseGift = endpoint('/knapsack/use_gift', GiftGiveReq, KnapsackGiftGiveRsp, {
  once: true,
})
