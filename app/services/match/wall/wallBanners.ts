import { Held } from '@/core/held'
import { Net } from '../../net'

const WALL = 4

/** The banners of the tab of quick matches, asked for whenever it opens. */
export const WallBanners = new Held(async () => (await Net.banner({ type: WALL })).list, 0)
