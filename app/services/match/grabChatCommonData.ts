import { Held } from '@/core/held'
import { Net } from '../net'

const VIDEO = 5
const VOICE = 6

/** The banners of the random matches, and how many people are chatting there. */
export const GrabChatCommonData = {
  video: new Held(() => Net.banner({ type: VIDEO })),
  voice: new Held(() => Net.banner({ type: VOICE })),
  touristVideo: new Held(() => Net.touristBanner({ type: VIDEO })),
}
