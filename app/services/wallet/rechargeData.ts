import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import type { RechargeWayEnum } from '@/core/enums'
import { Held } from '@/core/held'
import { ReportManager } from '../main/reportManager'
import { Net } from '../net'

const KEPT = 30_000

/** The coin packs for this user, and where the purchase that is being paid was started. */
class RechargeDataStore {
  readonly offer = new Held(() => Net.rechargeItem(), KEPT)
  /** Where the purchase that is being paid was started; null once the server has credited it. */
  curRechargeWay: RechargeWayEnum | null = null

  constructor() {
    makeAutoObservable(this, { offer: false }, { autoBind: true })
  }

  /** Removes the dot from the special offer, after the user has opened it. */
  setPoint(): void {
    this.offer.change((offer) => ({ ...offer, active_recharge: { ...offer.active_recharge, point: '0' } }))
  }

  /**
   * Runs when the server has credited a purchase. Fetches the offer again, since some packs are for the first purchase
   * only.
   */
  succeeded(): void {
    if (this.curRechargeWay) ReportManager.reportRechargeSuccess(this.curRechargeWay)
    this.curRechargeWay = null
    this.offer.renew()
  }

  clear(): void {
    this.curRechargeWay = null
  }
}

export const RechargeData = new RechargeDataStore()

atLogout(RechargeData.clear)
