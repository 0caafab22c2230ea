import { CallCategory, type CallType, RefusalCode, VIDEO } from '@contract/codes'
import type { CallAnswerInfo } from '@contract/records/signals'
import type { CallInfo } from '@contract/records/call'
import { type Account, isOfficial } from '../account'
import { Refusal } from '../api/refusal'
import { unlocks } from '../chat/intimacy'
import { MATCH_PRICES } from '../match/prices'
import { MINUTE, SECOND } from '../time'
import { pricesFor } from '../vip/membership'
import type { World } from '../world'
import { type Action, Call, type Ending, type ServerEnding, earnerOf } from './call'
import { reasonFor, recordOf } from './lines'
import { freeUntil, type Purse } from './meter'

const TICK = SECOND / 4
const RINGS_FOR = MINUTE
/** How long a side may stay silent. */
const SILENCE = 15 * SECOND
/** People without a window decline after a while. */
const PATIENCE = 10 * SECOND

const FORBIDDEN = 403

export interface Start {
  type: CallType
  category?: number
  /** The one who is called hears the price. */
  isInvitation?: boolean
}

/** The calls of all users: who may do what, what it costs, and when it ends. */
export class Calls {
  readonly #calls: Call[] = []
  /** The newest call of each user. */
  readonly #last = new Map<Account, Call>()
  readonly #running = new Set<Call>()
  #clock: NodeJS.Timeout | undefined
  /** Hears when a call rings, is connected and is over. */
  onStep = (_call: Call): void => {}

  constructor(private readonly world: World) {}

  /** The call that keeps a user busy. */
  of(user: Account): Call | undefined {
    const call = this.#last.get(user)
    if (call) this.#advance(call)
    return call?.end ? undefined : call
  }

  /** All calls of a user that are over, the newest first. */
  past(user: Account): Call[] {
    return this.#calls.filter((call) => call.end && call.sides.includes(user)).toReversed()
  }

  /** The call with this id, if it is one of this user's. */
  find(id: number, user: Account): Call {
    const call = this.#calls[id - 1]
    if (!call?.sides.includes(user)) throw new Refusal(RefusalCode.CALL_OVER, '通话已结束')
    this.#advance(call)
    return call
  }

  place(
    caller: Account,
    callee: Account,
    { type, category = CallCategory.ORDINARY, isInvitation = false }: Start,
  ): CallInfo {
    const held = this.of(caller)
    const isRepeat =
      held?.placed.caller === caller && held.placed.callee === callee && held.placed.type === type
    // The reply to the first request was lost.
    if (isRepeat && held.answered === null) return held.info
    const call = this.#make(caller, callee, { type, category, isMatched: false })
    if (call.payer === caller && !call.meter.canPay)
      throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    this.#run(call)
    // Whoever pays by answering hears the price, whatever the caller's app calls it.
    if (isInvitation || call.payer === callee) call.ring = 'invite_call_calling_signal'
    this.world.signal(callee.id, call.ring, call.info)
    this.onStep(call)
    return call.info
  }

  /** Connects two users whom the server has brought together. Both hear of it by this signal. */
  match(
    one: Account,
    other: Account,
    type: CallType,
    signal: 'grab_chat_call_answer_signal' | 'video_flip_answer_signal' = 'grab_chat_call_answer_signal',
  ): CallInfo {
    // The caller's window makes the offers for the connection.
    const [caller, callee] = one.always_online ? [other, one] : [one, other]
    const call = this.#make(caller, callee, { type, category: CallCategory.ORDINARY, isMatched: true })
    this.#run(call)
    this.#connect(call)
    for (const { id } of call.sides) this.world.signal(id, signal, call.info)
    return call.info
  }

  answer(callee: Account, id: number): CallAnswerInfo {
    const call = this.#allowed(callee, id, 'answer')
    if (call.end) throw new Refusal(RefusalCode.CALL_OVER, '通话已结束')
    if (call.answered !== null) return call.answerInfo
    if (call.payer === callee && !call.meter.canPay)
      throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    this.#connect(call)
    this.world.signal(call.placed.caller.id, 'call_answer_signal', call.answerInfo)
    return call.answerInfo
  }

  /** One side ends the call, however far it has come by now. A repeat changes nothing. */
  stop(user: Account, id: number, action: Exclude<Action, 'answer'>): Call {
    const call = this.#allowed(user, id, action)
    if (!call.end) this.#stop(call, user)
    return call
  }

  /** A sign of life from a connected side. With the first one of each the call starts to count. */
  keepAlive(user: Account, id: number): void {
    const call = this.find(id, user)
    if (call.end) throw new Refusal(RefusalCode.CALL_OVER, '通话已结束')
    if (call.answered === null) return
    call.seen.set(user, this.world.now())
    call.ready.add(user)
    if (call.started === null && call.ready.size === call.sides.length) this.#charge(call)
  }

  /** What this user has earned since the last sign of life of both sides: it is given back if one of them has gone. */
  pointsInDoubt(user: Account): number {
    const call = this.of(user)
    if (call?.meter.terms.earner !== user) return 0
    const heard = call.sides.filter((side) => !side.always_online).map((side) => call.seen.get(side) ?? 0)
    return call.meter.pointsAfter(Math.min(...heard))
  }

  /** One of the two wants to hear of the other no more. */
  part(user: Account, other: Account): void {
    const call = this.of(user)
    if (call?.sides.includes(other)) this.#stop(call, user)
  }

  /** A side has been warned that no face was found, and may end the call with this token. */
  noteFaceWarning(user: Account, token: string): void {
    this.of(user)?.faceTokens.set(user, token)
  }

  endWithoutFace(user: Account, id: number, token: string): void {
    const call = this.find(id, user)
    if (call.end) return
    if (call.faceTokens.get(user) !== token) throw new Refusal(FORBIDDEN, '操作已失效')
    this.#close(call, 'noFace', user)
  }

  /** The session or the window of a user has ended, and his call with it. */
  leave(user: Account): void {
    this.world.stopMatching(user)
    const call = this.of(user)
    if (call) this.#close(call, 'left', user)
  }

  /**
   * A window of a user has connected. What still rings at him rings there. A new one holds no other call; one that is
   * back hears how its calls stand, the ends first: while it holds a dead call it takes no other.
   */
  windowOpened(user: Account, isNew: boolean): void {
    const call = this.of(user)
    const isRungHere = call?.answered === null && user === call.placed.callee
    if (isNew && !isRungHere) return this.leave(user)
    if (!isNew) this.#tellEnds(user)
    if (!call) return
    if (isRungHere) this.world.signal(user.id, call.ring, call.info)
    else if (call.placed.isMatched)
      // Perhaps the user has not even heard of it.
      this.world.signal(user.id, 'grab_chat_call_answer_signal', call.info)
    else if (call.answered !== null) this.world.signal(user.id, 'call_answer_signal', call.answerInfo)
  }

  /** Whatever has ended since the user's window fell silent, or so shortly before that it may not have heard of it. */
  #tellEnds(user: Account): void {
    const since = this.world.messages.mailbox(user.id).heard - MINUTE
    for (const call of this.past(user))
      if (call.end!.time > since) this.world.signal(user.id, 'call_system_hangup_signal', call.endInfo)
  }

  #make(
    caller: Account,
    callee: Account,
    { type, category, isMatched }: { type: CallType; category: number; isMatched: boolean },
  ): Call {
    const { world } = this
    if (world.areApart(caller, callee)) throw new Refusal(FORBIDDEN, '暂时无法与对方通话')
    const terms = this.#termsOf(caller, callee, { type, category, isMatched })
    if (this.of(caller)) throw new Refusal(FORBIDDEN, '当前还有未结束的通话哦')
    if (this.of(callee)) throw new Refusal(FORBIDDEN, '对方正在通话中，请稍后再拨')
    const isFree = isOfficial(caller) || isOfficial(callee) || world.guards.areAngels(caller.id, callee.id)
    const price = isFree ? 0 : terms.price
    const id = this.#calls.length + 1
    return new Call(
      { id, caller, callee, type, category, isMatched, ...terms, price, begun: world.now() },
      world.ledger,
    )
  }

  /**
   * What a minute costs, and which coupons count. Strangers meet by a match, or when a man calls from the wall; all others
   * have to be close enough.
   */
  #termsOf(
    caller: Account,
    callee: Account,
    { type, category, isMatched }: { type: CallType; category: number; isMatched: boolean },
  ): { price: number; purse: Purse } {
    if (isMatched) return { price: MATCH_PRICES[type], purse: 'matched' }
    const { wall, intimacy } = this.world
    const earner = earnerOf(caller, callee)
    const payer = earner === callee ? caller : callee
    const wallTerms = type === VIDEO ? wall.termsFor(payer, earner, category) : null
    if (!wallTerms || payer !== caller) intimacy.check(caller, callee, unlocks.call)
    if (wallTerms) return wallTerms
    const { vidp, voip } = pricesFor(this.world, payer, earner)
    return { price: type === VIDEO ? vidp : voip, purse: 'ordinary' }
  }

  #run(call: Call): void {
    this.#calls.push(call)
    this.#running.add(call)
    for (const side of call.sides) {
      this.#last.set(side, call)
      this.world.stopMatching(side)
    }
    this.#clock ??= setInterval(() => this.#tick(), TICK).unref()
  }

  #tick(): void {
    for (const call of this.#running) this.#advance(call)
    if (this.#running.size > 0) return
    clearInterval(this.#clock)
    this.#clock = undefined
  }

  #allowed(user: Account, id: number, action: Action): Call {
    const call = this.find(id, user)
    if (!call.allows(user, action)) throw new Refusal(FORBIDDEN, '不能进行该操作')
    return call
  }

  #connect(call: Call): void {
    const now = this.world.now()
    call.answered = now
    if (call.meter.hasCoupon) call.freeUntil = freeUntil(call.placed.type, now)
    for (const side of call.sides) call.seen.set(side, now)
    if (call.placed.purse === 'wall') this.world.wall.announce(call.placed.caller, call.placed.callee)
    this.onStep(call)
  }

  #stop(call: Call, user: Account): void {
    const other = call.other(user).id
    if (call.answered !== null) {
      this.#end(call, 'hungUp', user)
      this.world.signal(other, 'call_hangup_signal', call.endInfo)
    } else if (user === call.placed.caller) {
      this.#end(call, 'cancelled', user)
      this.world.signal(other, 'call_cancel_signal', call.stopInfo)
    } else {
      this.#end(call, 'rejected', user)
      this.world.signal(other, 'call_reject_signal', call.stopInfo)
    }
    // The reply may be late: until it is there his window would drop the next call.
    this.world.signal(user.id, 'call_system_hangup_signal', call.endInfo)
  }

  /** Does whatever the time has brought about by now. */
  #advance(call: Call): void {
    if (call.end) return
    const now = this.world.now()
    const { caller, callee, begun } = call.placed
    const isRinging = call.answered === null
    // While it rings, the caller's window is his sign of life.
    if (isRinging) call.seen.set(caller, this.world.messages.mailbox(caller.id).heard)
    const silent = (isRinging ? [caller] : call.sides).find(
      (side) => !side.always_online && now - call.seen.get(side)! >= SILENCE,
    )
    if (silent) return this.#lose(call, silent)
    if (call.started !== null) this.#charge(call)
    else if (isRinging && now - begun >= RINGS_FOR) this.#close(call, 'noAnswer', callee)
    else if (isRinging && callee.always_online && now - begun >= PATIENCE) this.#stop(call, callee)
  }

  /** Takes what has to be paid by now, and ends the call when that is not possible. */
  #charge(call: Call): void {
    const now = this.world.now()
    const { meter, payer } = call
    const { payments } = meter
    if (call.started === null) {
      call.started = now
      // What he pays for now is not given back if he falls silent, or he could call for nothing.
      if (payer) call.seen.set(payer, now)
      meter.start(now, call.freeUntil)
    }
    const isPaid = meter.run(now)
    if (meter.payments > payments) this.#tellBalance(call)
    if (!isPaid) return this.#close(call, 'unpaid', payer!)
    if (meter.isLastMinute && !call.isPayerWarned)
      this.world.signal(payer!.id, 'call_coin_not_enough_remind_signal', { tips: '金豆即将用完' })
    call.isPayerWarned = meter.isLastMinute
  }

  /** A side has been silent for too long: nobody pays for what began after its last sign of life. */
  #lose(call: Call, side: Account): void {
    const since = call.seen.get(side)!
    const { payments } = call.meter
    call.meter.giveBack(since)
    if (call.meter.payments < payments) this.#tellBalance(call)
    this.#close(call, 'lost', side, since)
  }

  #tellBalance(call: Call): void {
    for (const { id } of call.sides) this.world.tellBalance(id)
  }

  /** The server ends the call, and tells both sides why. */
  #close(call: Call, ending: ServerEnding, by: Account, time = this.world.now()): void {
    this.#end(call, ending, by, time)
    for (const side of call.sides) {
      this.world.signal(side.id, 'call_violation_remind_signal', { tips: reasonFor(ending, side === by) })
      this.world.signal(side.id, 'call_system_hangup_signal', call.endInfo)
    }
  }

  #end(call: Call, ending: Ending, by: Account, time = this.world.now()): void {
    const { world } = this
    const { caller, callee } = call.placed
    call.end = { ending, by, time }
    this.#running.delete(call)
    if (call.answered === null && ending !== 'rejected') callee.unread.call++
    const { payer, earner } = call.meter.terms
    if (call.meter.coin > 0) world.intimacy.warm(payer!.id, earner.id, call.meter.coin)
    world.messages.post(world.sending.make(caller, callee, recordOf(call)))
    this.onStep(call)
    world.tasks.called(call)
  }
}
