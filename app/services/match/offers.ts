import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { onLifecycle } from '@/platform/lifecycle'

interface Offer {
  to_user_id: number
}

/** People who want a call at the moment, the newest first. Each is listed once, for `life` milliseconds. */
export class Offers<O extends Offer> {
  list: O[] = []
  readonly #arrivals = new Map<O, number>()
  readonly #life: number
  #stopListening: (() => void) | null = null

  constructor(life: number) {
    this.#life = life
    makeAutoObservable(this, { list: observableRef }, { autoBind: true })
    atLogout(this.clear)
  }

  add(offer: O): void {
    this.remove(offer.to_user_id)
    this.#arrivals.set(offer, Date.now())
    this.list = [offer, ...this.list]
    setTimeout(() => this.#sweep(), this.#life)
    // In a hidden page the timers may be late.
    this.#stopListening ??= onLifecycle((state) => state === 'resumed' && this.#sweep())
  }

  remove(userId: number): void {
    this.#keep((offer) => offer.to_user_id !== userId)
  }

  clear(): void {
    this.#keep(() => false)
  }

  #sweep(): void {
    const now = Date.now()
    this.#keep((offer) => now - this.#arrivals.get(offer)! < this.#life)
  }

  #keep(isKept: (offer: O) => boolean): void {
    const list = this.list.filter(isKept)
    if (list.length === this.list.length) return
    for (const offer of this.list) if (!list.includes(offer)) this.#arrivals.delete(offer)
    this.list = list
    if (list.length > 0) return
    this.#stopListening?.()
    this.#stopListening = null
  }
}
