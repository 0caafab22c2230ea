import type { GiftItem } from '@contract/records/gifts'
import type { IMChatData } from '@contract/records/im'
import type { UserAccountInfo } from '@contract/records/user'
import { atLogout } from '@/core/account'
import type { SendMsgWayEnum } from '@/core/enums'
import { Declined, TransportFailure, Unknowable } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { TIM } from '../im/tim'
import { readBalances, withAccount } from '../wallet/awards'
import { Net } from '../net'
import { GiftManager } from './giftManager'
import { BLIND_BOX } from './knapsack'

/** What the user wants to give to whom. */
interface GiftOrder {
  gift: GiftItem
  /** How many pieces; always 1 for a blind box. */
  num: number
  toUserId: number
  way: SendMsgWayEnum
  /** Whether the gift is taken from the user's knapsack, and not bought. */
  isOwned: boolean
}

/** Milliseconds after which the user is told why giving a gift takes so long. */
const SLOW = 2000

const isSame = (one: GiftOrder, other: GiftOrder) =>
  one.gift.id === other.gift.id &&
  one.num === other.num &&
  one.toUserId === other.toUserId &&
  one.isOwned === other.isOwned

interface Reply {
  /** The chat message about the gift. */
  message: IMChatData
  /** The new balance. Missing if the gift came from the knapsack. */
  account?: UserAccountInfo
}

/** Sends the order to the server. */
function order({ gift, num, toUserId, isOwned }: GiftOrder): Promise<Reply> {
  const request = { id: gift.id, to_user_id: toUserId, num }
  if (isOwned) return Net.knapsackUseGift(request)
  return gift.gift_type === BLIND_BOX ? Net.giveBlindBox(request) : Net.giftGive(request)
}

function take({ message }: Reply, { gift, num, isOwned, way }: GiftOrder): void {
  if (isOwned) GiftManager.reduceKnapsack(gift.id, num)
  void TIM.sendGift(message, way)
}

/** An order whose reply got lost, until it is known what has become of it. */
interface Doubt {
  wanted: GiftOrder
  /** Asks the server for the lost reply; null if the server has not given the gift. */
  ask: () => Promise<unknown>
}

let doubt: Doubt | null = null
atLogout(() => (doubt = null))

/**
 * Finds out whether the gift was given after all. Fails while the server cannot be reached. If the server has refused
 * the gift, or no longer knows, this also fails, but the doubt is over.
 */
async function settle({ wanted, ask }: Doubt): Promise<boolean> {
  try {
    const reply = (await ask()) as Reply | null
    doubt = null
    if (!reply) return false
    take(reply, wanted)
    readBalances()
    return true
  } catch (error) {
    if (error instanceof TransportFailure) throw error
    doubt = null
    if (!(error instanceof Unknowable)) throw error
    readBalances()
    Toast.show('刚才的礼物是否送达请在聊天中确认', 'center')
    throw new Declined('gift: nobody knows any more')
  }
}

async function give(wanted: GiftOrder): Promise<void> {
  if (doubt) {
    const earlier = doubt.wanted
    const wasGiven = await settle(doubt)
    if (wasGiven && isSame(earlier, wanted)) return Toast.show('刚才的礼物已经送达', 'center')
  }
  try {
    take(await withAccount(() => order(wanted)), wanted)
  } catch (error) {
    if (error instanceof TransportFailure && error.settle) {
      doubt = { wanted, ask: error.settle }
      if (await settle(doubt)) return
    }
    // The user may own less than the panel shows.
    if (wanted.isOwned) GiftManager.resetKnapsack()
    throw error
  }
}

/**
 * Gives a gift. Fails if it was not given, or if the result is unknown. If the server has not answered at all, the next
 * attempt first asks for the result, so that the user does not pay twice.
 */
export async function giveGift(wanted: GiftOrder): Promise<void> {
  const slow = setTimeout(() => Toast.show('正在确认礼物是否送达...', 'center'), SLOW)
  try {
    await give(wanted)
  } finally {
    clearTimeout(slow)
  }
}
