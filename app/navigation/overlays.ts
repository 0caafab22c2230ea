import { Door } from './door'

/** Banners and small windows over the pages of a signed-in user. Each decides by itself when it shows. */
export const overlays: Door<object>[] = [
  new Door(() => import('@/features/messages/MessageOverlay')),
  new Door(() => import('@/features/activity/ActivityEntrance')),
  new Door(() => import('@/features/drama/DramaEntrance')),
  new Door(() => import('@/features/personal/AccostHost')),
  new Door(() => import('@/features/match/MatchOverlay')),
  new Door(() => import('@/features/gifts/GiftOverlay')),
]

/** The small window of a call. It also lies over the loading sign, so that the user can always return to the call. */
export const callWindow = new Door(() => import('@/features/call/CallWindow'))
