import { MessageKind } from '@contract/codes'
import type { GiftItem } from '@contract/records/gifts'
import type { IMChatData } from '@contract/records/im'
import { atLogout } from '@/core/account'
import type { SendMsgWayEnum } from '@/core/enums'
import { TransportFailure } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { readEnvelope } from '../im/convert'
import { imClient } from '../im/imClient'
import { TIM } from '../im/tim'
import { UserModel } from '../mine/userModel'
import { readBalances } from '../wallet/awards'
import { Net } from '../net'
import { GiftManager } from './giftManager'
import { BLIND_BOX } from './knapsack'

/** What the user wants to give to whom. */
interface GiftOrder {
  gift: GiftItem
  /** A blind box is always given alone. */
  num: number
  toUserId: number
  way: SendMsgWayEnum
  /** Out of the knapsack. */
  isOwned: boolean
}

const GIFTS: number[] = [MessageKind.GIFT, MessageKind.BLIND_BOX]

/** Whoever has to wait for longer is told why. */
const SLOW = 2000

const isSame = (one: GiftOrder, other: GiftOrder) =>
  one.gift.id === other.gift.id &&
  one.num === other.num &&
  one.toUserId === other.toUserId &&
  one.isOwned === other.isOwned

/** The id of the latest gift whose reply has come. Its message may follow late; that of a later gift has a higher id. */
let answered = 0

/** Hears whether an order gets through. The message of a gift comes back to its sender, also when the reply gets lost. */
class Arrival {
  #hasCome = false
  readonly stop: () => void

  constructor(readonly order: GiftOrder) {
    this.stop = imClient.on('message_modified', (message) => {
      const { message_type: kind = 0, id } = readEnvelope(message).data as Partial<IMChatData>
      const isGift = GIFTS.includes(kind) && (id ?? 0) > answered
      if (isGift && message.receiver === String(order.toUserId)) this.#hasCome = true
    })
  }

  /** Null while nobody can tell. What the relay has sent before its answer has come in before it. */
  async ask(): Promise<boolean | null> {
    const { code } = await imClient.call('ping')
    return code === 0 ? this.#hasCome : null
  }
}

/** Has the server give it. Resolves with the message that tells of the gift. */
async function order({ gift, num, toUserId, isOwned }: GiftOrder): Promise<IMChatData> {
  const request = { id: gift.id, to_user_id: toUserId, num }
  if (isOwned) {
    const { message } = await Net.knapsackUseGift(request)
    GiftManager.reduceKnapsack(gift.id, num)
    return message
  }
  const isBox = gift.gift_type === BLIND_BOX
  const { account, message } = await (isBox ? Net.giveBlindBox(request) : Net.giftGive(request))
  UserModel.userAccount = account
  return message
}

/** An order without an answer, of which nobody could tell yet whether it was carried out. */
let open: Arrival | null = null

function forget(): void {
  open?.stop()
  open = null
}

atLogout(forget)

async function give(wanted: GiftOrder): Promise<void> {
  if (open) {
    const { order } = open
    const wasGiven = await open.ask()
    if (wasGiven === null) throw new TransportFailure('gift: still in doubt')
    forget()
    if (wasGiven) readBalances()
    if (wasGiven && isSame(order, wanted)) return Toast.show('刚才的礼物已经送达', 'center')
  }
  const arrival = new Arrival(wanted)
  try {
    const message = await order(wanted)
    answered = message.id ?? answered
    void TIM.sendGift(message, wanted.way)
    arrival.stop()
  } catch (error) {
    const wasGiven = error instanceof TransportFailure && (await arrival.ask())
    if (wasGiven === null) open = arrival
    else arrival.stop()
    // The user may own less than the panel shows.
    if (!wasGiven && wanted.isOwned) GiftManager.resetKnapsack()
    if (!wasGiven) throw error
    readBalances()
  }
}

/** Gives a gift once. Fails where it was not given, or where nobody knows: then the next try finds out first. */
export async function giveGift(wanted: GiftOrder): Promise<void> {
  const slow = setTimeout(() => Toast.show('正在确认礼物是否送达...', 'center'), SLOW)
  try {
    await give(wanted)
  } finally {
    clearTimeout(slow)
  }
}
