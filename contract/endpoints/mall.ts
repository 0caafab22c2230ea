import { endpoint, nothing, raw } from '../endpoint'
import { IdReq } from '../records/common'
import { ItemBuyRsp, ItemListRsp, ItemOwnListRsp } from '../records/wallet'

// Decorations. Visitors see them too: what is declared here comes with the app's first code.
export const knapsackList = endpoint('/knapsack/list', nothing, ItemListRsp)
export const knapsackOwnList = endpoint('/knapsack/own_list', nothing, ItemOwnListRsp)
export const knapsackBuy = endpoint('/knapsack/buy', IdReq, ItemBuyRsp, { once: true })
export const knapsackUse = endpoint('/knapsack/use', IdReq, raw, { inOrder: true })
