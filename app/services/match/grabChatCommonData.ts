import { BannerPlace } from '@contract/codes'
import { Held } from '@/core/held'
import { Net } from '../net'

/** The banners of the random matches, and how many people are chatting there. */
export const GrabChatCommonData = {
  video: new Held(() => Net.banner({ type: BannerPlace.VIDEO_MATCH })),
  voice: new Held(() => Net.banner({ type: BannerPlace.VOICE_MATCH })),
  touristVideo: new Held(() => Net.touristBanner({ type: BannerPlace.VIDEO_MATCH })),
}
