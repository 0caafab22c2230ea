import { BannerPlace } from '@contract/codes'
import { Held } from '@/core/held'
import { Net } from '../../net'

/** The banners above the wall of videos. Each `get` requests them again. */
export const WallBanners = new Held(async () => (await Net.banner({ type: BannerPlace.WALL })).list, 0)
