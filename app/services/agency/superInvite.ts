import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import { atNewDay } from '@/core/day'
import { SystemConfig } from '@/core/systemConfig'
import { Held } from '@/core/held'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'

/** An agent's overview of the members, and whether the statistics pages also request the members' activity. */
class SuperInviteStore {
  /** `type` of all requests for statistics: 1 also asks for the activity of the members, 0 does not. */
  statType = 0
  readonly overview = new Held(() => Net.organizeStat({ id: 0, type: this.statType }))

  constructor() {
    makeAutoObservable(this, { overview: false }, { autoBind: true })
    atLogout(this.leave)
  }

  /** Whether the activity of the members is shown. */
  get canShowMoreInfo(): boolean {
    return this.statType === 1 && SystemConfig.getSuperInviteShowInfo === 1
  }

  getInfo(): void {
    this.overview.ask().catch(tellFailure)
  }

  showMore(): void {
    this.statType = 1
    // A request that is under way does not ask for the activity, so it has to be repeated.
    this.overview.renew()
    this.getInfo()
  }

  leave(): void {
    this.statType = 0
  }
}

export const SuperInvite = new SuperInviteStore()

atNewDay(SuperInvite.overview.renew)
