import { ON, PASSED, RefusalCode, VIDEO } from '@contract/codes'
import type { CallInfo } from '@contract/records/call'
import { type Account, cityOf, isOfficial, isThere } from '../account'
import { Refusal } from '../api/refusal'
import { hasCoupon } from '../call/meter'
import { sample } from '../people/random'
import { MINUTE, SECOND, dateTimeText } from '../time'
import type { World } from '../world'
import { canPayMatch, MATCH_PRICES } from './prices'

const RINGS_FOR = 21 * SECOND
/** How many women a man is offered: as many as he can see at the same time. */
const OFFERED = 6
export const OFFER_LASTS = 10 * MINUTE

/** Coins per minute for a man who calls women from an offer; 0 if he has a coupon. */
const priceFor = (man: Account) => (hasCoupon(man, VIDEO, 'matched') ? 0 : MATCH_PRICES[VIDEO])

interface Offer {
  /** The price that he was shown. */
  coin: number
  until: number
}

interface DialOut {
  begun: number
  called: Account[]
}

interface Meeting {
  man: Account
  woman: Account
  time: number
}

/** Calls of a man to several women at the same time: the first who answers gets the call. */
export class Flips {
  /** Runs for each of the women whom a man calls. */
  onRing = (_woman: Account, _man: Account): void => {}

  /** Id of a man -> id of a woman -> offer. New offers are added, since an old one may still be on his screen. */
  readonly #offers = new Map<number, Map<number, Offer>>()
  readonly #running = new Map<Account, DialOut>()
  readonly #past: Meeting[] = []

  constructor(private readonly world: World) {}

  /** Offers a man some women who are online. Does nothing if there are none. */
  offer(man: Account): void {
    const { world } = this
    const women = world.everybody.filter(
      (one) =>
        one.sex !== man.sex &&
        one.open_video === ON &&
        one.real_name_auth === PASSED && // or she could not answer
        world.isRecommended(one) &&
        this.#canRing(one, man),
    )
    const list = sample(women, OFFERED).map((one) => ({
      ...one,
      city: cityOf(one),
      real_person_h: one.real_person_auth,
      create_time: dateTimeText(world.now()),
      attr: '',
      attr_to: '',
      resource: '',
      cover_resource: one.avatar,
      size: 1,
      score: 0,
    }))
    if (list.length > 0) world.signal(man.id, 'video_flip_push_signal', { coin: priceFor(man), list })
  }

  noteOffer(manId: number, { coin, list }: { coin: number; list: { id: number }[] }): void {
    const offers = this.#offers.get(manId) ?? new Map<number, Offer>()
    for (const { id } of list) offers.set(id, { coin, until: this.world.now() + OFFER_LASTS })
    this.#offers.set(manId, offers)
  }

  /** Calls those of the women who can be reached. Fails if there are none. */
  call(man: Account, ids: number[]): void {
    const { world } = this
    if (world.calls.of(man)) throw new Refusal(403, '当前还有未结束的通话哦')
    if (ids.length === 0 || !ids.every((id) => this.#isOffered(man, id))) throw new Refusal(403, '匹配已失效')
    if (!canPayMatch(man, VIDEO)) throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    const called = [...new Set(ids)]
      .map((id) => world.accounts.get(id)!)
      .filter((woman) => this.#canRing(woman, man))
    if (called.length === 0) throw new Refusal(403, 'TA们暂时无法接听，请稍后再试')
    const time = world.now()
    world.matches.leave(man)
    this.#running.set(man, { begun: time, called })
    const { nickname, avatar, show_number } = man
    for (const woman of called) {
      this.#past.unshift({ man, woman, time })
      world.signal(woman.id, 'video_flip_match_signal', { to_user_id: man.id, nickname, avatar, show_number })
      this.onRing(woman, man)
    }
  }

  keepAlive(man: Account): void {
    // If a woman has answered, the call has begun, and the signal for it is on its way to the man.
    if (!this.#of(man) && !this.world.calls.of(man))
      throw new Refusal(RefusalCode.MATCH_OVER, '暂时无人接听，请稍后再试')
  }

  /** Connects a woman with a man who calls her. Only the first woman who answers gets the call. */
  answer(woman: Account, man: Account): CallInfo {
    const { calls } = this.world
    const held = calls.of(woman)
    // She repeats the request, since the first reply got lost.
    if (held?.placed.isMatched && held.other(woman) === man) return held.info
    const isRung =
      this.#of(man)?.called.includes(woman) &&
      this.world.isListening(man) &&
      canPayMatch(man, VIDEO) &&
      !this.world.areApart(man, woman)
    if (!isRung) throw new Refusal(RefusalCode.MATCH_TAKEN, '来晚了，对方已取消或正在通话中')
    return calls.match(man, woman, VIDEO, 'video_flip_answer_signal')
  }

  /** Ends the man's calls to several women: he has given up, is gone, or is in a call. */
  leave(man: Account): void {
    this.#running.delete(man)
  }

  /**
   * The women whom this man has called from offers, or the men who have called this woman from offers: the newest
   * first, each person once.
   */
  past(user: Account): { other: Account; time: number }[] {
    const people = new Map<Account, number>()
    for (const { man, woman, time } of this.#past) {
      const other = user === man ? woman : user === woman ? man : null
      if (other && !people.has(other) && !this.world.areApart(user, other)) people.set(other, time)
    }
    return [...people].map(([other, time]) => ({ other, time }))
  }

  /** Whether the man may call this woman for no more than he was shown. He may have used his coupon since the offer. */
  #isOffered(man: Account, id: number): boolean {
    const offer = this.#offers.get(man.id)?.get(id)
    return offer !== undefined && offer.until > this.world.now() && offer.coin >= priceFor(man)
  }

  #of(man: Account): DialOut | undefined {
    const dialOut = this.#running.get(man)
    if (dialOut && this.world.now() - dialOut.begun >= RINGS_FOR) this.#running.delete(man)
    return this.#running.get(man)
  }

  #canRing(woman: Account, man: Account): boolean {
    const { world } = this
    return (
      isThere(woman) &&
      woman.open_rob_chat === ON &&
      !isOfficial(woman) &&
      world.isOnlineFor(man, woman) &&
      !world.calls.of(woman) &&
      !world.areApart(man, woman)
    )
  }
}
