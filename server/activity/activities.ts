import type { BannerItem } from '@contract/records/config'
import { FILES_ROOT } from '../media/files'

/** Places of the app that show activities. */
const ENTRANCE = 7
export const POPUP = 8

const PAGE = 1
const WEB_PAGE = 2

const running = (size: string): BannerItem[] => [
  { pic: `${FILES_ROOT}banners/mall_${size}.svg`, jump_uri: 'MARKET', jump_type: PAGE },
  { pic: `${FILES_ROOT}banners/safety_${size}.svg`, jump_uri: 'fraud_prevention', jump_type: WEB_PAGE },
]

/** What is going on, by the place that shows it. */
export const activities: Record<number, BannerItem[]> = {
  [ENTRANCE]: [
    { pic: `${FILES_ROOT}banners/treasury_small.svg`, jump_uri: 'TREASURY', jump_type: PAGE },
    ...running('small'),
  ],
  [POPUP]: running('tall'),
}
