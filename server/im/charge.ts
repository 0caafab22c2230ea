import { FEMALE, MALE } from '@contract/codes'
import { type Account, isOfficial } from '../account'

/** Points that the receiver earns: for a message that was paid with a card, and for each coin. */
export const CARD_POINTS = 0.5
export const COIN_POINTS = 0.5

type Payer = Pick<Account, 'sex' | 'group_flg' | 'coin' | 'user_chat_card' | 'user_accost_card'>
type Earner = Pick<Account, 'sex' | 'group_flg'>

/** What one message costs its sender. */
export interface Charge {
  coin: number
  card: 'user_chat_card' | 'user_accost_card' | null
  /** The reason why the message was free, for the app to show; null if there is none. */
  reason: string | null
}

export const FREE: Charge = { coin: 0, card: null, reason: null }

/** The price of one message. Null if the sender has neither a card nor enough coins. */
export function chargeFor(
  sender: Payer,
  receiver: Earner,
  terms: { price: number; isMutualFollow: boolean; areAngels: boolean; isTrial: boolean },
): Charge | null {
  if (sender.sex !== MALE || isOfficial(sender) || isOfficial(receiver) || terms.price === 0) return FREE
  if (terms.isMutualFollow) return { ...FREE, reason: '相互关注，免费聊天' }
  if (terms.areAngels) return { ...FREE, reason: '互为守护天使，免费聊天' }
  if (terms.isTrial) return { ...FREE, reason: '体验中，免费聊天' }
  if (sender.user_chat_card > 0) return { ...FREE, card: 'user_chat_card' }
  if (sender.user_accost_card > 0) return { ...FREE, card: 'user_accost_card' }
  return sender.coin >= terms.price ? { ...FREE, coin: terms.price } : null
}

/** The points that the receiver earns by answering in time. */
export function pointsFor({ coin, card }: Charge, receiver: Earner): number {
  if (receiver.sex !== FEMALE) return 0
  return card ? CARD_POINTS : coin * COIN_POINTS
}
