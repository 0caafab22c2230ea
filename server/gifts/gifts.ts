import { MessageKind, RefusalCode } from '@contract/codes'
import type { GiftItem } from '@contract/records/gifts'
import type { IMChatData } from '@contract/records/im'
import { type Account, isHeard, isThere } from '../account'
import { Refusal } from '../api/refusal'
import { FREE, pointsFor } from '../im/charge'
import type { World } from '../world'
import { BLIND_BOX, draw, giftOf, ORDINARY, partsOf } from './catalogue'

/** What came out of a blind box. */
interface Draw {
  id: number
  box: GiftItem
  prize: GiftItem
  to: number
  time: number
}

interface Given {
  gift: GiftItem
  num: number
  /** The coins that the sender pays; 0 for a gift that the sender already owned. */
  coin: number
  kind: typeof MessageKind.GIFT | typeof MessageKind.BLIND_BOX
  attr?: object
}

/** Takes the payment for gifts and delivers them, and knows who has received what. */
export class Gifts {
  /** The oldest first. */
  readonly draws: Draw[] = []
  /** Receiver -> gift -> pieces. */
  readonly #received = new Map<number, Map<number, number>>()

  /** Contains "sender_receiver" if this sender has ever given this receiver a gift. */
  readonly #givers = new Set<string>()

  constructor(private readonly world: World) {}

  /** The ids of the gifts that a user has received, with the number of pieces of each. */
  receivedBy(userId: number): ReadonlyMap<number, number> {
    return this.#received.get(userId) ?? new Map()
  }

  /** Gives a gift from the catalogue, and takes its price. */
  give(sender: Account, receiver: Account, id: number, num: number): IMChatData {
    const gift = this.#choose(sender, receiver, id, ORDINARY, num)
    const coin = gift.price * num
    const record = this.#pay(sender, receiver, gift, { gift, num, coin, kind: MessageKind.GIFT })
    if (isHeard(sender)) this.world.guards.add(sender.id, receiver.id, coin)
    return record
  }

  /** Gives a gift that the sender already owns. */
  giveOwned(sender: Account, receiver: Account, id: number, num: number): IMChatData {
    this.#check(sender, receiver, num)
    const gift = giftOf(id)
    const { knapsack } = this.world
    if (!gift || (isHeard(sender) && !knapsack.take(sender.id, id, num, this.world.now())))
      throw new Refusal(400, '背包里的礼物不够了')
    return this.#deliver(sender, receiver, { gift, num, coin: 0, kind: MessageKind.GIFT, attr: { is_kn: 1 } })
  }

  /** Gives a blind box: the receiver gets what is drawn from it. */
  giveBox(sender: Account, receiver: Account, id: number): IMChatData {
    const box = this.#choose(sender, receiver, id, BLIND_BOX, 1)
    const gift = draw(box.id, Math.random())
    const kind = MessageKind.BLIND_BOX
    const attr = { box_name: box.name, svg_link: box.animation }
    const record = this.#pay(sender, receiver, box, { gift, num: 1, coin: box.price, kind, attr })
    if (!isHeard(sender)) return record
    this.draws.push({ id: record.id!, box, prize: gift, to: receiver.id, time: this.world.now() })
    // Of all gifts, only blind boxes raise wealth and intimacy. The rules in the app say so.
    sender.wealth += box.price
    this.world.intimacy.warm(sender.id, receiver.id, box.price)
    return record
  }

  /** Notes that a user has received `num` pieces of a gift. */
  note(receiver: number, gift: number, num: number): void {
    const held = this.#received.get(receiver) ?? new Map<number, number>()
    this.#received.set(receiver, held.set(gift, (held.get(gift) ?? 0) + num))
  }

  /** With the first gift from one user to another, sends both a notice that leads to the wall of gifts. */
  #tellOfWall(sender: Account, receiver: Account, gift: string): void {
    const pair = `${sender.id}_${receiver.id}`
    if (this.#givers.has(pair)) return
    this.#givers.add(pair)
    const line = (whose: string) => [
      { content: `${gift}已放上${whose}的[礼物墙]`, click_type: '1', click_name: 'GIFT_WALL' },
    ]
    const attr = { from: line('TA'), to: line('你') }
    const notice = { kind: MessageKind.NOTICE, content: `${gift}已放上礼物墙`, attr }
    this.world.messages.post(this.world.sending.make(sender, receiver, notice))
  }

  #check(sender: Account, receiver: Account, num: number): void {
    const { sending } = this.world
    if (num < 1) throw new Refusal(400, '请选择赠送数量')
    if (!isThere(receiver)) throw new Refusal(404, '对方已离开，收不到礼物了')
    sending.checkApart(sender, receiver)
    sending.refuseIfAsked(sender)
  }

  #choose(sender: Account, receiver: Account, id: number, type: number, num: number): GiftItem {
    this.#check(sender, receiver, num)
    const gift = giftOf(id)
    if (gift?.gift_type !== type) throw new Refusal(404, '礼物已下架')
    if (num > gift.limit_send_num) throw new Refusal(400, `${gift.name}一次最多赠送${gift.limit_send_num}个`)
    if (this.world.intimacy.of(sender.id, receiver.id) < gift.limit_intimacy)
      throw new Refusal(403, `亲密度达到${gift.limit_intimacy}℃才能赠送${gift.name}`)
    return gift
  }

  #pay(sender: Account, receiver: Account, shown: GiftItem, given: Given): IMChatData {
    const tip = `送给[${receiver.nickname}] ${shown.name}x${given.num}`
    if (isHeard(sender) && !this.world.ledger.change(sender, { coin: -given.coin, purpose: 'gift' }, tip))
      throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    return this.#deliver(sender, receiver, given)
  }

  #deliver(sender: Account, receiver: Account, { gift, num, coin, kind, attr }: Given): IMChatData {
    const { world } = this
    const { name } = gift
    const message = {
      kind,
      content: kind === MessageKind.GIFT ? `[礼物] ${name}` : `[盲盒] ${name}`,
      attr: { ...partsOf(gift, num), price: coin, ...attr },
    }
    const value = gift.price * num
    const score = pointsFor({ ...FREE, coin: value }, receiver)
    const record = { ...world.sending.make(sender, receiver, message), coin, score }
    if (isHeard(sender)) {
      const purpose = coin === 0 ? 'ownedGift' : 'gift'
      world.ledger.change(receiver, { score, purpose }, `收到[${sender.nickname}]的 ${name}x${num}`)
      receiver.charm += value
      this.note(receiver.id, gift.id, num)
      world.tellBalance(receiver.id)
    }
    world.sending.deliverGift(record)
    if (isHeard(sender)) this.#tellOfWall(sender, receiver, name)
    return record
  }
}
