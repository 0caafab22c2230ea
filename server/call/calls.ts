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
/** How long a side may send nothing before the server ends the call. */
const SILENCE = 15 * SECOND
/** How long a call rings before a simulated person declines it. Until then, `world.phones` may answer it. */
const PATIENCE = 10 * SECOND

const FORBIDDEN = 403

export interface Start {
  type: CallType
  category?: number
  /** Whether the callee is invited: their app then shows the price. */
  isInvitation?: boolean
}

/** Starts, charges and ends the calls of all users. */
export class Calls {
  readonly #calls: Call[] = []
  /** The newest call of each user. */
  readonly #last = new Map<Account, Call>()
  readonly #running = new Set<Call>()
  #clock: NodeJS.Timeout | undefined
  /** Runs when a call begins to ring, when it is connected and when it is over. */
  onStep = (_call: Call): void => {}

  constructor(private readonly world: World) {}

  /** The call in which the user is now, ringing or connected; undefined if there is none. */
  of(user: Account): Call | undefined {
    const call = this.#last.get(user)
    if (call) this.#advance(call)
    return call?.end ? undefined : call
  }

  /** All calls of a user that are over, the newest first. */
  past(user: Account): Call[] {
    return this.#calls.filter((call) => call.end && call.sides.includes(user)).toReversed()
  }

  /** The call with this id. Fails if the user has no part in it. */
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
    // The caller repeats the request, since the first reply got lost.
    if (isRepeat && held.answered === null) return held.info
    const call = this.#make(caller, callee, { type, category, isMatched: false })
    if (call.payer === caller && !call.meter.canPay)
      throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    this.#run(call)
    // If the callee pays, their app has to show the price, even if the caller's app does not call this an invitation.
    if (isInvitation || call.payer === callee) call.ring = 'invite_call_calling_signal'
    this.world.signal(callee.id, call.ring, call.info)
    this.onStep(call)
    return call.info
  }

  /** Connects two matched users without ringing. `signal` tells both of them. */
  match(
    one: Account,
    other: Account,
    type: CallType,
    signal: 'grab_chat_call_answer_signal' | 'video_flip_answer_signal' = 'grab_chat_call_answer_signal',
  ): CallInfo {
    // The caller's side makes the WebRTC offers. Unlike an app, simulated people do not repair a broken connection.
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

  /** Ends a ringing or connected call for one of its sides. A repeat changes nothing. */
  stop(user: Account, id: number, action: Exclude<Action, 'answer'>): Call {
    const call = this.#allowed(user, id, action)
    if (!call.end) this.#stop(call, user)
    return call
  }

  /** Notes that a side is connected. From the moment when both are, the call is paid. */
  keepAlive(user: Account, id: number): void {
    const call = this.find(id, user)
    if (call.end) throw new Refusal(RefusalCode.CALL_OVER, '通话已结束')
    if (call.answered === null) return
    call.seen.set(user, this.world.now())
    call.ready.add(user)
    if (call.started === null && call.ready.size === call.sides.length) this.#charge(call)
  }

  /**
   * The points of the present call that the user may have to give back. If one side is lost, everything that was paid
   * since that side was last heard is paid back.
   */
  pointsInDoubt(user: Account): number {
    const call = this.of(user)
    if (call?.meter.terms.earner !== user) return 0
    const heard = call.sides.filter((side) => !side.always_online).map((side) => call.seen.get(side) ?? 0)
    return call.meter.pointsAfter(Math.min(...heard))
  }

  /** Ends the call between two users, since one of them has blocked the other. */
  part(user: Account, other: Account): void {
    const call = this.of(user)
    if (call?.sides.includes(other)) this.#stop(call, user)
  }

  /** Notes the token with which a user may end the call, since the other side's video shows no face. */
  noteFaceWarning(user: Account, token: string): void {
    this.of(user)?.faceTokens.set(user, token)
  }

  endWithoutFace(user: Account, id: number, token: string): void {
    const call = this.find(id, user)
    if (call.end) return
    if (call.faceTokens.get(user) !== token) throw new Refusal(FORBIDDEN, '操作已失效')
    this.#close(call, 'noFace', user)
  }

  /** Ends the call and the matches of a user whose session or window has ended. */
  leave(user: Account): void {
    this.world.stopMatching(user)
    const call = this.of(user)
    if (call) this.#close(call, 'left', user)
  }

  /**
   * A window of the user has connected. If a call still rings for the user, it also rings in this window. A new window
   * ends any other call of the user. A reconnected window gets the state of its calls, beginning with those that are
   * over: until it knows that a call is over, it accepts no other.
   */
  windowOpened(user: Account, isNew: boolean): void {
    const call = this.of(user)
    const isRungHere = call?.answered === null && user === call.placed.callee
    if (isNew && !isRungHere) return this.leave(user)
    if (!isNew) this.#tellEnds(user)
    if (!call) return
    if (isRungHere) this.world.signal(user.id, call.ring, call.info)
    else if (call.placed.isMatched)
      // The window may not know of this call yet.
      this.world.signal(user.id, 'grab_chat_call_answer_signal', call.info)
    else if (call.answered !== null) this.world.signal(user.id, 'call_answer_signal', call.answerInfo)
  }

  /**
   * Tells the user's window which calls have ended since it was last heard. It may also have missed the signals of the
   * minute before.
   */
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
    world.checkApart(caller, callee, '与对方通话')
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
   * The price of a minute, and the coupons that can be used. Fails if the two are not close enough, unless they are
   * matched, or the man makes a video call from the wall of videos or from an offer.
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
    // Tells the user's own window, too: until it knows that this call is over, it ignores the next.
    this.world.signal(user.id, 'call_system_hangup_signal', call.endInfo)
  }

  /** Brings a call up to date: charges it, or ends it if nobody answers or a side is lost. */
  #advance(call: Call): void {
    if (call.end) return
    const now = this.world.now()
    const { caller, callee, begun } = call.placed
    const isRinging = call.answered === null
    // While a call rings, the caller sends no heartbeats for it. Anything that the caller's window sends counts
    // instead.
    if (isRinging) call.seen.set(caller, this.world.messages.mailbox(caller.id).heard)
    const silent = (isRinging ? [caller] : call.sides).find(
      (side) => !side.always_online && now - call.seen.get(side)! >= SILENCE,
    )
    if (silent) return this.#lose(call, silent)
    if (call.started !== null) this.#charge(call)
    else if (isRinging && now - begun >= RINGS_FOR) this.#close(call, 'noAnswer', callee)
    else if (isRinging && callee.always_online && now - begun >= PATIENCE) this.#stop(call, callee)
  }

  /** Takes the coins for the minutes that have begun, and ends the call if the payer has too few. */
  #charge(call: Call): void {
    const now = this.world.now()
    const { meter, payer } = call
    const { payments } = meter
    if (call.started === null) {
      call.started = now
      // This keeps the first minute from being paid back if the payer falls silent. Otherwise users could call for
      // free.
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

  /**
   * Ends the call of a side that was silent for too long. What was paid since that side was last heard is paid back.
   */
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
    const isMissed = call.answered === null && ending !== 'rejected'
    if (isMissed) callee.unread.call++
    const { payer, earner } = call.meter.terms
    if (call.meter.coin > 0) world.intimacy.warm(payer!.id, earner.id, call.meter.coin)
    const record = world.messages.post(world.sending.make(caller, callee, recordOf(call)))
    if (!isMissed) world.messages.mailbox(callee.id).with(String(caller.id)).forget(record)
    this.onStep(call)
    world.tasks.called(call)
  }
}
