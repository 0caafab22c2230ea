import { BannerPlace } from '@contract/codes'
import { Held } from '@/core/held'
import { Net } from '../../net'

/** The banners of the tab of quick matches, asked for whenever it opens. */
export const WallBanners = new Held(async () => (await Net.banner({ type: BannerPlace.WALL })).list, 0)
