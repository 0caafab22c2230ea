import type { RechargeRsp } from '@contract/records/wallet'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import type { RechargeWayEnum } from '@/core/enums'
import { ReportManager } from '../main/reportManager'
import { Net } from '../net'

const KEPT = 30_000

/** What is for sale to this user, and where the purchase that is being paid was started. */
class RechargeDataStore {
  rechargeData: RechargeRsp | null = null
  hasFailed = false
  curRechargeWay: RechargeWayEnum | null = null
  #time = 0
  #request: Promise<RechargeRsp> | null = null

  constructor() {
    makeAutoObservable(this, { rechargeData: observableRef }, { autoBind: true })
  }

  /** Resolves with the list, which is asked for again after half a minute. Null when there is no answer. */
  async getData(): Promise<RechargeRsp | null> {
    if (this.rechargeData && Date.now() - this.#time < KEPT) return this.rechargeData
    this.hasFailed = false
    const request = (this.#request ??= Net.rechargeItem())
    try {
      const data = await request
      if (request === this.#request) {
        this.rechargeData = data
        this.#time = Date.now()
      }
      return data
    } catch {
      if (request === this.#request) this.hasFailed = true
      return null
    } finally {
      if (request === this.#request) this.#request = null
    }
  }

  /** The user has seen the offer. */
  setPoint(): void {
    if (!this.rechargeData) return
    const { active_recharge } = this.rechargeData
    this.rechargeData = { ...this.rechargeData, active_recharge: { ...active_recharge, point: '0' } }
  }

  /** The server has credited a purchase: the first packs are gone, and the last price is another. */
  succeeded(): void {
    if (this.curRechargeWay) ReportManager.reportRechargeSuccess(this.curRechargeWay)
    this.curRechargeWay = null
    this.#time = 0
    this.#request = null
    if (this.rechargeData) void this.getData()
  }

  clear(): void {
    this.rechargeData = this.curRechargeWay = this.#request = null
    this.hasFailed = false
  }
}

export const RechargeData = new RechargeDataStore()

atLogout(RechargeData.clear)
