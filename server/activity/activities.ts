import { BannerPlace } from '@contract/codes'
import type { BannerItem } from '@contract/records/config'
import { banner } from './banners'

const WEB_PAGE = 2

const running = (size: string): BannerItem[] => [
  banner(`mall_${size}`, 'MARKET'),
  { ...banner(`safety_${size}`, 'fraud_prevention'), jump_type: WEB_PAGE },
]

/** The banners of the current campaigns, by the place that shows them. */
export const activities: Record<number, BannerItem[]> = {
  [BannerPlace.ENTRANCE]: [banner('treasury_small', 'TREASURY'), ...running('small')],
  [BannerPlace.POPUP]: running('tall'),
}
