import { type CallType, VIDEO, VOICE } from '@contract/codes'
import type { Account } from '../account'
import { hasCoupon } from '../call/meter'

/** Coins per minute of a matched call. */
export const MATCH_PRICES = { [VIDEO]: 30, [VOICE]: 20 }

export const canPayMatch = (man: Account, type: CallType) =>
  hasCoupon(man, type, 'matched') || man.coin >= MATCH_PRICES[type]
