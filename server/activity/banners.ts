import type { BannerItem } from '@contract/records/config'
import { FEMALE } from '@contract/codes'
import { FILES_ROOT } from '../media/files'

const PAGE = 1

/** A banner that leads to a page of the app. */
export const banner = (name: string, jump_uri: string): BannerItem => ({
  pic: `${FILES_ROOT}banners/${name}.svg`,
  jump_uri,
  jump_type: PAGE,
})

/** The banners at the top of the tab with the wall of videos. */
export const wallBanners = (sex: number): BannerItem[] =>
  sex === FEMALE
    ? [banner('growth', 'FEMALE_GROW_UP'), banner('cover_video', 'AUTHENTICATION')]
    : [banner('safe', 'FRAUD_PREVENTION'), banner('vip', 'VP_PAGE')]
