import { CallCategory, FEMALE, MALE, MediaCategory, ON, PASSED, RefusalCode, VIDEO } from '@contract/codes'
import { type Account, cityOf, isInStealth, shownMediaOf } from '../../account'
import { Refusal } from '../../api/refusal'
import { hasCoupon, type Purse } from '../../call/meter'
import { isSimulated } from '../../people/simulatedPeople'
import { chance, sample } from '../../people/random'
import { MINUTE, SECOND } from '../../time'
import type { World } from '../../world'
import { OFFER_LASTS } from '../flips'

const BATCH = 6
/** A woman's wait for calls ends if her app has sent no heartbeat for this long. */
const SILENCE = 30 * SECOND
/**
 * In each period of this length, a simulated woman either waits for calls, with a probability of `OFTEN`, or does not.
 */
const STAY = 3 * MINUTE
const OFTEN = 0.6

interface Offer {
  coin: number
  isFree: boolean
  until: number
}

/** Coins per minute if a man calls this woman from the wall. */
export const wallPriceOf = (woman: Account): number => woman.appovidp

export const coverVideoOf = (woman: Account) => shownMediaOf(woman, MediaCategory.COVER_VIDEO)[0]

/**
 * The wall of videos: women who show a video and can be called at a price of their own. Men are also offered such
 * calls.
 */
export class Wall {
  /** When the app of each waiting woman last sent a heartbeat. */
  readonly #waits = new Map<Account, number>()
  /** The women whom each man was shown last. */
  readonly #seen = new Map<Account, Account[]>()
  /** Id of the man -> id of the woman -> offer. New offers are added, since an old one may still be on his screen. */
  readonly #offers = new Map<number, Map<number, Offer>>()

  constructor(private readonly world: World) {}

  shows(woman: Account): boolean {
    const isOpen = woman.sex === FEMALE && woman.open_appo === ON && this.world.isRecommended(woman)
    return isOpen && coverVideoOf(woman) !== undefined
  }

  isWaiting(woman: Account): boolean {
    const now = this.world.now()
    if (isSimulated(woman))
      return !this.world.calls.of(woman) && chance(woman.id, 1000 + Math.floor(now / STAY)) < OFTEN
    return this.world.isListening(woman) && now - (this.#waits.get(woman) ?? -Infinity) < SILENCE
  }

  /** Starts a woman's wait for calls, or prolongs it. */
  wait(woman: Account): void {
    if (woman.real_name_auth !== PASSED) throw new Refusal(RefusalCode.NO_NAME_CHECK, '请先完成实名认证')
    if (isInStealth(woman, this.world.now())) throw new Refusal(403, '隐身状态下不能等待通话，请先关闭隐身')
    if (!this.shows(woman)) throw new Refusal(403, '请先开启速配并完成速配视频认证')
    if (this.world.calls.of(woman)) throw new Refusal(403, '当前还有未结束的通话哦')
    this.#waits.set(woman, this.world.now())
  }

  leave(woman: Account): void {
    this.#waits.delete(woman)
  }

  /**
   * Some women to show to a man: if there are enough, others than the last time. Those who wait for calls come first.
   */
  batchFor(man: Account): Account[] {
    const women = this.#womenFor(man)
    const seen = this.#seen.get(man) ?? []
    const rank = (one: Account) => (seen.includes(one) ? 2 : 0) + (this.isWaiting(one) ? 0 : 1)
    const batch = sample(women, women.length)
      .sort((a, b) => rank(a) - rank(b))
      .slice(0, BATCH)
    this.#seen.set(man, batch)
    return batch.sort((a, b) => Number(this.isWaiting(b)) - Number(this.isWaiting(a)))
  }

  /** The price and coupons of a call that a man starts from the wall or from an offer. Null for all other calls. */
  termsFor(man: Account, woman: Account, category: number): { price: number; purse: Purse } | null {
    if (man.sex !== MALE || (category !== CallCategory.WALL && category !== CallCategory.OFFER)) return null
    if (category === CallCategory.WALL) {
      if (!this.shows(woman)) throw new Refusal(403, '对方已离开速配，换一批看看吧')
      return { price: wallPriceOf(woman), purse: 'wall' }
    }
    const offer = this.#offers.get(man.id)?.get(woman.id)
    if (!offer || offer.until <= this.world.now() || (offer.isFree && !hasCoupon(man, VIDEO, 'ordinary')))
      throw new Refusal(403, '该邀约已失效')
    return { price: offer.coin, purse: 'ordinary' }
  }

  /** Offers a man a call with a woman who waits. Does nothing if there is none, or if he has turned such offers off. */
  offer(man: Account): void {
    if (man.open_appo !== ON) return
    const waiting = this.#womenFor(man).filter((one) => this.isWaiting(one))
    const [woman] = sample(waiting, 1)
    if (!woman) return
    const { resource, cover_resource, size } = coverVideoOf(woman)!
    this.world.signal(man.id, 'video_popup_signal', {
      ...woman,
      city: cityOf(woman),
      free: hasCoupon(man, VIDEO, 'ordinary') ? 1 : 0,
      coin: wallPriceOf(woman),
      resource,
      cover_resource: String(cover_resource),
      size: Number(size),
    })
  }

  noteOffer(manId: number, { id, coin, free }: { id: number; coin: number; free: number }): void {
    const offers = this.#offers.get(manId) ?? new Map<number, Offer>()
    offers.set(id, { coin, isFree: free === 1, until: this.world.now() + OFFER_LASTS })
    this.#offers.set(manId, offers)
  }

  closeOffer(man: Account): void {
    this.#offers.delete(man.id)
  }

  #womenFor(man: Account): Account[] {
    return this.world.everybody.filter(
      (one) => man.sex === MALE && this.shows(one) && !this.world.areApart(man, one),
    )
  }

  /** Tells all men who are online that this man has called this woman from the wall. */
  announce(man: Account, woman: Account): void {
    const { accounts, messages, signal } = this.world
    const news = { nickname: man.nickname, to_nickname: woman.nickname }
    for (const { id, sex } of accounts.values())
      if (sex === MALE && messages.mailbox(id).window !== null) signal(id, 'appo_rank_notice_push', news)
  }
}
