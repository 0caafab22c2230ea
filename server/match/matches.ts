import { type CallType, FEMALE, MALE, ON, PASSED, RefusalCode } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { SECOND } from '../time'
import type { World } from '../world'
import { canPayMatch, MATCH_PRICES } from './prices'

/** A wait ends if the user's app has sent no heartbeat for this long. */
const SILENCE = 30 * SECOND

/** `in_wait` in the signal about a man: the woman's app accepts him immediately, or shows him as a card. */
export const AT_ONCE = 1
export const AS_CARD = 2

interface Wait {
  type: CallType
  since: number
  heard: number
}

/** Random matches: men who look for a call, and women who wait for one. */
export class Matches {
  /** Runs when a user begins to wait. */
  onWait = (_user: Account, _type: CallType): void => {}

  readonly #waits = new Map<Account, Wait>()

  constructor(private readonly world: World) {}

  /** The type of match that a user waits for now; null if the user does not wait. */
  of(user: Account): CallType | null {
    const wait = this.#waits.get(user)
    if (!wait) return null
    if (user.always_online || this.world.now() - wait.heard < SILENCE) return wait.type
    this.#waits.delete(user)
    return null
  }

  /**
   * Adds a man to those who wait, and tells women of him. If a woman waits for the same type of match, her app accepts
   * him without asking.
   */
  match(man: Account, type: CallType): void {
    if (!canPayMatch(man, type)) throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    this.#begin(man, type)
    for (const woman of this.#womenFor(man)) this.#offer(woman, man, type)
  }

  /** Adds a woman to those who wait. If a man is already waiting, tells her app of him. */
  wait(woman: Account, type: CallType): void {
    this.#begin(woman, type)
    this.#offerNext(woman, type)
  }

  keepAlive(user: Account, type: CallType): void {
    // If the user is in a call, the search was successful, and the signal for it is on its way.
    if (this.world.calls.of(user)) return
    const wait = this.of(user) === type ? this.#waits.get(user) : undefined
    if (!wait) throw new Refusal(RefusalCode.MATCH_OVER, '匹配已结束，请重新开始')
    if (user.sex === MALE && !canPayMatch(user, type)) {
      this.leave(user)
      throw new Refusal(RefusalCode.MATCH_OVER, '金豆不足，匹配已结束')
    }
    wait.heard = this.world.now()
    // Tells her again of the man who waits, since an earlier signal may have got lost.
    if (user.sex === FEMALE) this.#offerNext(user, type)
  }

  /** Connects a woman with a man who waits. Only the first woman who answers gets the call. */
  answer(woman: Account, man: Account, type: CallType): CallInfo {
    const { calls } = this.world
    const held = calls.of(woman)
    // She repeats the request, since the first reply got lost.
    if (held?.placed.isMatched && held.other(woman) === man) return held.info
    if (this.menFor(woman, type).includes(man) && canPayMatch(man, type)) return calls.match(man, woman, type)
    if (this.of(woman) === type) this.#offerNext(woman, type)
    throw new Refusal(RefusalCode.MATCH_TAKEN, '手慢了，TA已被别人接走')
  }

  close(user: Account, type: CallType): void {
    if (this.of(user) === type) this.leave(user)
  }

  /** Ends a user's wait, whatever its type. */
  leave(user: Account): void {
    this.#waits.delete(user)
  }

  /** The men who wait for a match of this type and whom this woman can get, in the order in which they came. */
  menFor(woman: Account, type: CallType): Account[] {
    const { world } = this
    return [...this.#waits.keys()].filter(
      (man) =>
        man.sex === MALE &&
        this.of(man) === type &&
        world.isListening(man) && // he may have lost the connection
        !world.areApart(man, woman),
    )
  }

  #begin(user: Account, type: CallType): void {
    if (this.world.calls.of(user)) throw new Refusal(403, '当前还有未结束的通话哦')
    const now = this.world.now()
    const since = this.of(user) === type ? this.#waits.get(user)!.since : now
    this.#waits.set(user, { type, since, heard: now })
    this.onWait(user, type)
  }

  /** The women who are told of a man. Simulated women are not: for them, `Matchmaker` decides. */
  #womenFor(man: Account): Account[] {
    const { world } = this
    return world.everybody.filter(
      (one) =>
        one.sex === FEMALE &&
        one.real_name_auth === PASSED && // or she could not answer
        !one.always_online &&
        (one.open_rob_chat === ON || this.of(one) !== null) &&
        world.isOnline(one) &&
        !world.calls.of(one) &&
        !world.areApart(one, man),
    )
  }

  #offerNext(woman: Account, type: CallType): void {
    const man = this.menFor(woman, type).find((man) => canPayMatch(man, type))
    if (man) this.#offer(woman, man, type)
  }

  #offer(woman: Account, man: Account, type: CallType): void {
    this.world.signal(woman.id, 'grab_chat_match_signal', {
      to_user_id: man.id,
      type,
      in_wait: this.of(woman) === type ? AT_ONCE : AS_CARD,
      coin: MATCH_PRICES[type],
    })
  }
}
