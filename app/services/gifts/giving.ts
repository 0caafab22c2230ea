import { MessageKind } from '@contract/codes'
import type { GiftItem } from '@contract/records/gifts'
import type { IMChatData } from '@contract/records/im'
import type { UserAccountInfo } from '@contract/records/user'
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
/** How long it may take to find out whether a gift has arrived. */
const PATIENCE = 10_000
/** A reply that has not come so long after its gift is not waited for. */
const OVERDUE = 3000

const isSame = (one: GiftOrder, other: GiftOrder) =>
  one.gift.id === other.gift.id &&
  one.num === other.num &&
  one.toUserId === other.toUserId &&
  one.isOwned === other.isOwned

/** The id of the latest gift that is done with. Its message may follow late; that of a later gift has a higher id. */
let answered = 0

/** Hears whether an order gets through. The message of a gift comes back to its sender, also when the reply gets lost. */
class Arrival {
  #hasCome = false
  #stop = () => {}
  /** Resolves with the id of the gift's message when the reply should have come long since. */
  readonly replyIsOverdue: Promise<number>

  constructor(readonly order: GiftOrder) {
    this.replyIsOverdue = new Promise((resolve) => {
      this.#stop = imClient.on('message_modified', (message) => {
        const { message_type: kind = 0, id } = readEnvelope(message).data as Partial<IMChatData>
        if (!GIFTS.includes(kind) || !id || id <= answered) return
        if (message.receiver !== String(order.toUserId)) return
        this.#hasCome = true
        setTimeout(() => resolve(id), OVERDUE)
      })
    })
  }

  /**
   * Null while nobody can tell. Once the server has answered anything, an order that is still on its way counts no more;
   * what the relay has sent before its own answer has come in before it.
   */
  async ask(): Promise<boolean | null> {
    try {
      await Net.accountInfo(undefined, { signal: AbortSignal.timeout(PATIENCE) })
    } catch {
      return this.#hasCome || null
    }
    const { code } = await imClient.call('ping')
    return this.#hasCome || (code === 0 ? false : null)
  }

  stop(): void {
    this.#stop()
  }
}

interface Reply {
  /** Tells of the gift. */
  message: IMChatData
  /** What is left, unless the gift was owned. */
  account?: UserAccountInfo
}

/** Has the server give it. */
function order({ gift, num, toUserId, isOwned }: GiftOrder): Promise<Reply> {
  const request = { id: gift.id, to_user_id: toUserId, num }
  if (isOwned) return Net.knapsackUseGift(request)
  return gift.gift_type === BLIND_BOX ? Net.giveBlindBox(request) : Net.giftGive(request)
}

function take({ message, account }: Reply, { gift, num, isOwned, way }: GiftOrder): void {
  answered = message.id ?? answered
  if (isOwned) GiftManager.reduceKnapsack(gift.id, num)
  if (account) UserModel.userAccount = account
  void TIM.sendGift(message, way)
}

/** The order whose reply got lost, as long as it is unknown whether the gift was given. */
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
    const reply = await Promise.race([order(wanted), arrival.replyIsOverdue])
    arrival.stop()
    if (typeof reply !== 'number') return take(reply, wanted)
    answered = reply
    readBalances()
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
