import { LOCAL, MessageKind, RefusalCode } from '@contract/codes'
import { IMChatData, IMMsgData, IMSendMsg } from '@contract/records/im'
import { type RequestOf, relayCodes } from '@contract/relay'
import { roomFlg } from '@contract/room'
import { type Account, isHeard } from '../account'
import { Refusal } from '../api/refusal'
import { sendLatestVideo } from '../feed/shown'
import { greetingGift } from '../gifts/catalogue'
import { parseJson } from '../http/body'
import { GREETING_KINDS } from '../mine/sayHellos'
import { payReply, promiseReply } from '../chat/replyAward'
import { SECOND, dateTimeText } from '../time'
import { pricesFor } from '../vip/membership'
import type { World } from '../world'
import { type Charge, FREE, chargeFor, pointsFor } from './charge'
import { type Written, compose, isWrittenByUsers } from './compose'
import type { Message } from './conversation'
import { Deliveries, keyOf, Offers } from './permits'
import { RateLimit } from '../api/rateLimit'
import { ANSWER_TIME, Rewards } from './rewards'

const KEPT_SENDS = 500
const LONGEST_CLIENT_ID = 64

/** How long a message looks sent before it is refused, if a `RefusalOrder` says `later`. */
const FAILS_AFTER = SECOND / 2

type Send = RequestOf<'send'>

/** The order from `/dev` to refuse a user's next message: immediately, or `later`, when it already looks sent. */
interface RefusalOrder {
  code: number
  message: string
  later: boolean
}

const refused = (message: string) => new Refusal(relayCodes.refused, message)

/** Checks what users send, charges them for it, and delivers it. */
export class Sending {
  readonly deliveries = new Deliveries()
  readonly offers = new Offers()
  readonly refusals = new Map<number, RefusalOrder>()
  /** Picture and voice messages, by the address of their file: a repeated request gets the same message. */
  readonly media = new Map<string, IMChatData>()
  /** Limits how fast a user can send messages. */
  pace = new RateLimit()

  /** What was paid for messages that still wait for an answer. */
  readonly rewards: Rewards
  /** For each sender, receiver and kind: the latest gift message. */
  readonly #gifts = new Map<string, Message>()

  constructor(private readonly world: World) {
    this.rewards = new Rewards(world.ledger)
  }

  /** Sends a user's message, once for each `client_id`: a repeat gets the same answer. */
  send(sender: Account, { client_id: clientId, peer, data }: Send): Message {
    return this.#once(sender, clientId, () => {
      const sent = readSend(data)
      // For a gift, the app only sends a copy of the message that the server has already delivered.
      const gift = this.#gifts.get(keyOf(sender.id, Number(peer), sent.message_type))
      if (gift) return gift
      // Online notices are not limited: a user who comes online may have to send many at the same time.
      if (sent.message_type !== MessageKind.ONLINE_NOTICE) this.pace.check(sender.id, this.world.now())
      const receiver = this.#receiver(sender, peer)
      this.refuseIfAsked(sender)
      const order = this.refusals.get(sender.id)
      this.refusals.delete(sender.id)
      const arrives = isHeard(sender) && !order
      const record = this.#accept(sender, receiver, sent, arrives)
      const message = this.world.messages.post(record, { clientId, isHidden: !arrives })
      if (order) this.#failLater(message, record, order, clientId)
      else this.#sent(sender, receiver, record.message_type)
      return message
    })
  }

  /** Puts a picture or voice message of a blacklisted sender (not `isHeard`) into the sender's own history only. */
  keepLocal(sender: Account, { client_id: clientId, peer, data }: Send): Message {
    return this.#once(sender, clientId, () => {
      const { message_type: kind, attr } = readSend(data)
      const record = this.deliveries.take(sender.id, Number(peer), kind, attr.link)
      if (!record) throw refused('消息不存在')
      return this.world.messages.post(record, { clientId, isHidden: true, status: LOCAL })
    })
  }

  /** Delivers a message that the server has made for a user. */
  deliver(record: IMChatData): void {
    const sender = this.world.accounts.get(record.send_user_id)!
    const receiver = this.world.accounts.get(record.recv_user_id)!
    this.world.messages.post(record)
    this.#sent(sender, receiver, record.message_type)
  }

  /** Delivers a gift. If the sender is blacklisted (not `isHeard`), it shows only in the sender's own history. */
  deliverGift(record: IMChatData): void {
    const { send_user_id: from, recv_user_id: to, message_type: kind } = record
    const sender = this.world.accounts.get(from)!
    this.#gifts.set(keyOf(from, to, kind), this.world.messages.post(record, { isHidden: !isHeard(sender) }))
    this.#sent(sender, this.world.accounts.get(to)!, kind)
  }

  /**
   * Makes the record of a message. It still has to be delivered, or added to `deliveries` for the sender's app to send.
   */
  make(
    sender: Account,
    receiver: Account,
    { kind, content, attr = {} }: { kind: number; content: string; attr?: object },
    charge: Charge = FREE,
  ): IMChatData {
    const now = this.world.now()
    const points = pointsFor(charge, receiver)
    return IMChatData.read({
      id: this.world.messages.nextId(),
      message_type: kind,
      timestamp: Math.floor(now / SECOND),
      content,
      create_time: dateTimeText(now),
      get_expire_time: points > 0 ? dateTimeText(now + ANSWER_TIME) : null,
      reason: charge.reason,
      recv_user_id: receiver.id,
      room_flg: roomFlg(sender.id, receiver.id),
      score: points,
      send_user_id: sender.id,
      chat_card_flg: charge.card === 'user_chat_card' ? 1 : 0,
      accost_card_flg: charge.card === 'user_accost_card' ? 1 : 0,
      coin: charge.coin,
      attr,
    })
  }

  /** Takes the price of one message, which raises the intimacy. Blacklisted senders (not `isHeard`) pay nothing. */
  charge(sender: Account, receiver: Account): Charge {
    if (!isHeard(sender)) return FREE
    const { world } = this
    const charge = chargeFor(sender, receiver, {
      price: pricesFor(world, sender, receiver).chatp,
      isMutualFollow: world.follows.has(sender.id, receiver.id) && world.follows.has(receiver.id, sender.id),
      areAngels: world.guards.areAngels(sender.id, receiver.id),
      isTrial: world.trials.isRunning(sender.id, receiver.id, world.now()),
    })
    if (!charge) throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    world.ledger.change(sender, { coin: -charge.coin }, `给[${receiver.nickname}]发消息`)
    if (charge.card) sender[charge.card]--
    const points = pointsFor(charge, receiver)
    this.rewards.add({ payer: sender, earner: receiver, coin: charge.coin, points }, world.now())
    if (charge.coin > 0) world.intimacy.warm(sender.id, receiver.id, charge.coin)
    return charge
  }

  /** Fails if `/dev` has asked to refuse this user's next message immediately. */
  refuseIfAsked(sender: Account): void {
    const order = this.refusals.get(sender.id)
    if (!order || order.later) return
    this.refusals.delete(sender.id)
    throw new Refusal(order.code, order.message)
  }

  /** Fails if one of the two has blocked the other. */
  checkApart(sender: Account, receiver: Account): void {
    this.world.checkApart(sender, receiver, '给对方发消息', relayCodes.refused)
  }

  /**
   * Pays back the coins for messages that were not answered in time, and ends the trial chats whose time has run out.
   */
  settle(): void {
    const { world } = this
    for (const { payer, earner, coin } of this.rewards.giveBack(world.now())) {
      world.guards.add(payer.id, earner.id, -coin)
      world.tellBalance(payer.id)
    }
    for (const { starter, other } of world.trials.takeEnded(world.now()))
      for (const user of [starter, other])
        world.signal(user, 'trigger_try_chat_signal', { activity_id: starter, to_user_id: other, type: 2 })
  }

  #once(sender: Account, clientId: string, act: () => Message): Message {
    if (clientId.length > LONGEST_CLIENT_ID) throw new Refusal(relayCodes.badRequest, '消息格式错误')
    const { sent } = this.world.messages.mailbox(sender.id)
    let outcome = sent.get(clientId)
    if (!outcome) {
      try {
        outcome = act()
      } catch (error) {
        if (!(error instanceof Refusal)) throw error
        outcome = error
      }
      sent.set(clientId, outcome)
      if (sent.size > KEPT_SENDS) sent.delete(sent.keys().next().value!)
    }
    if (outcome instanceof Refusal) throw outcome
    return outcome
  }

  #receiver(sender: Account, peer: string): Account {
    const receiver = this.world.accountNamed(peer)
    if (!receiver || receiver.new_flg || receiver === sender)
      throw new Refusal(RefusalCode.NOT_FOUND, '用户不存在')
    this.checkApart(sender, receiver)
    return receiver
  }

  /** Turns what a user sent into the record that both sides get, and charges it. */
  #accept(sender: Account, receiver: Account, sent: IMSendMsg, arrives: boolean): IMChatData {
    const { message_type: kind, content, attr } = sent
    if (isWrittenByUsers(kind)) {
      const written = { content: content ?? '', ...readAttr(attr) }
      const composed = compose(kind, written, {
        sender: sender.id,
        receiver: receiver.id,
        answered: this.world.messages.findChat(written.chat_id ?? 0),
        now: this.world.now(),
        random: Math.random,
      })
      const charge = arrives ? this.charge(sender, receiver) : FREE
      return this.make(sender, receiver, { kind, ...composed }, charge)
    }
    if (kind === MessageKind.GREETING_GIFT || kind === MessageKind.ONLINE_NOTICE) {
      const text = this.offers.take(sender.id, receiver.id, kind, this.world.now())
      if (text === undefined) throw refused('现在还不能发送该消息')
      return this.make(sender, receiver, {
        kind,
        content: text,
        attr: kind === MessageKind.GREETING_GIFT ? greetingGift : {},
      })
    }
    const made = this.deliveries.take(sender.id, receiver.id, kind, attr.link)
    if (!made) throw refused('不支持发送该消息')
    return made
  }

  #sent(sender: Account, receiver: Account, kind: number): void {
    if (kind === MessageKind.ONLINE_NOTICE) return
    // Blacklisted senders would notice if they could greet the same person again.
    this.world.greetings.add(sender.id, receiver.id)
    if (!isHeard(sender)) return
    if (this.rewards.answered(sender, receiver, this.world.now()) > 0) this.world.tellBalance(sender.id)
    this.world.tasks.wrote(sender, receiver, kind)
    payReply(this.world, sender, receiver)
    if (GREETING_KINDS.includes(kind)) {
      promiseReply(this.world, sender, receiver)
      sendLatestVideo(this.world, sender, receiver)
    }
  }

  #failLater(message: Message, record: IMChatData, order: RefusalOrder, clientId: string): void {
    const { code, message: reason } = order
    const { messages } = this.world
    const mailbox = messages.mailbox(record.send_user_id)
    mailbox.push('message_modified', message)
    setTimeout(() => {
      // If the app misses the signal below, it gets this refusal when it repeats the message.
      mailbox.sent.set(clientId, new Refusal(code, reason))
      messages.remove(record.send_user_id, message)
      messages.signal(record.send_user_id, 'message_send_fail_signal', { chat_id: record.id!, reason, code })
      // The user has already paid for the greeting, so another tap on the greeting button sends it again for free. It
      // needs a new id, since the app hides messages whose id has failed.
      if (GREETING_KINDS.includes(record.message_type))
        this.deliveries.add({ ...record, id: messages.nextId() })
    }, FAILS_AFTER)
  }
}

/** Reads what a user sent. Users may only send chat messages, not signals. */
function readSend(data: string): IMSendMsg {
  let text: unknown
  try {
    text = parseJson(data)
  } catch {
    throw new Refusal(relayCodes.badRequest, '消息格式错误')
  }
  const envelope = IMMsgData.read(text)
  if (envelope.type !== 'send_message') throw refused('不支持发送该消息')
  return IMSendMsg.read(envelope.data)
}

function readAttr(attr: Record<string, unknown>): Omit<Written, 'content'> {
  const number = (key: string) => (Number.isInteger(attr[key]) ? (attr[key] as number) : null)
  return {
    type: number('type'),
    select: number('select'),
    category: number('category'),
    chat_id: number('chat_id'),
  }
}
