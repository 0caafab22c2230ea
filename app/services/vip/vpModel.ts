import type { VPConfig } from '@contract/records/wallet'
import { Held } from '@/core/held'
import { untilLoaded } from '@/core/untilLoaded'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'

const TEN_DAYS = 10 * 86_400_000

/** Prices and perks of the VIP membership (`vp`): the same for everybody, fetched once. */
class VPModelStore {
  readonly config = new Held(() => Net.getVpConfig())

  /** Fetches the prices and perks if they are missing. */
  getConfig(): void {
    void untilLoaded(this.config.get)
  }

  /** Whether the user can buy the membership: not while the present one still lasts ten days or more. */
  isForSale(now = Date.now()): boolean {
    return !UserModel.isVP(now + TEN_DAYS - 1)
  }

  /** The price per month and per day, such as "¥ 30元/月每天仅需1.0元". */
  get priceLine(): string {
    const { pri = 0, expire_day = 0 } = this.config.value ?? {}
    return `¥ ${this.price}元/月每天仅需${(pri / (expire_day || 1)).toFixed(1)}元`
  }

  get price(): string {
    return String(this.config.value?.pri ?? '?')
  }

  /** The text of a perk: each figure takes the place of the next "%s". */
  perk(type: number, ...figures: (keyof VPConfig)[]): string {
    const { value: config } = this.config
    const text = config?.replace[type - 1] ?? ''
    return figures.reduce((line, figure) => line.replace('%s', String(config?.[figure])), text)
  }
}

export const VPModel = new VPModelStore()
