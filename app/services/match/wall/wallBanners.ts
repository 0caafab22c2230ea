import { BannerPlace } from '@contract/codes'
import { Held } from '@/core/held'
import { Net } from '../../net'

/** The banners of the tab with the wall of videos. They are requested each time it opens. */
export const WallBanners = new Held(async () => (await Net.banner({ type: BannerPlace.WALL })).list, 0)
