import { endpoint, nothing, raw } from '../endpoint'
import { IdReq } from '../records/common'
import { ItemBuyRsp, ItemListRsp, ItemOwnListRsp } from '../records/wallet'

// Decorations, such as frames. Avatars need them, so the app loads this file before its first screen: keep it short.
export const knapsackList = endpoint('/knapsack/list', nothing, ItemListRsp)
export const knapsackOwnList = endpoint('/knapsack/own_list', nothing, ItemOwnListRsp)
export const knapsackBuy = endpoint('/knapsack/buy', IdReq, ItemBuyRsp, { once: true })
export const knapsackUse = endpoint('/knapsack/use', IdReq, raw, { inOrder: true })
