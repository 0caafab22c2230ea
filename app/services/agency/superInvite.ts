import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import { atNewDay } from '@/core/day'
import { SystemConfig } from '@/core/systemConfig'
import { Held } from '@/core/held'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'

/** What the data centre of an agent shows, and what its pages ask for. */
class SuperInviteStore {
  /** Goes with every question: 1 also asks what the members do. */
  statType = 0
  readonly overview = new Held(() => Net.organizeStat({ id: 0, type: this.statType }))

  constructor() {
    makeAutoObservable(this, { overview: false }, { autoBind: true })
    atLogout(this.leave)
  }

  /** The members are shown with what they do. */
  get canShowMoreInfo(): boolean {
    return this.statType === 1 && SystemConfig.getSuperInviteShowInfo === 1
  }

  getInfo(): void {
    this.overview.ask().catch(tellFailure)
  }

  showMore(): void {
    this.statType = 1
    // What is on its way was asked without it.
    this.overview.renew()
    this.getInfo()
  }

  leave(): void {
    this.statType = 0
  }
}

export const SuperInvite = new SuperInviteStore()

atNewDay(SuperInvite.overview.renew)
