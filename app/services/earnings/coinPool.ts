import type { NoticeJumpData } from '@contract/records/signals'
import type { CoinPoolCarveupRsp, CoinPoolRsp } from '@contract/records/tasks'
import { atLogout } from '@/core/account'
import { atNewDay } from '@/core/day'
import { Held } from '@/core/held'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { untilLoaded } from '@/core/untilLoaded'
import { Popup } from '@/navigation/popup'
import { PopupManager } from '../main/popupManager'
import { Net } from '../net'
import { readBalances, withAccount } from '../wallet/awards'

const KEPT = 300_000

/** The weekly pool, as the user gets to see it. */
export const CoinPool = new Held(() => Net.coinPool(), KEPT)

atNewDay(CoinPool.renew)

export type PoolState = 'waiting' | 'open' | 'closed'

/** From the first moment of its window on the pool is open; at the last one it is closed. */
export function poolStateOf(
  { open_carve_up, close_carve_up }: Pick<CoinPoolRsp, 'open_carve_up' | 'close_carve_up'>,
  now = Date.now(),
): PoolState {
  if (now < open_carve_up * 1000) return 'waiting'
  return now < close_carve_up * 1000 ? 'open' : 'closed'
}

/** The notice has its place in the queue. */
let isAnnounced = false
atLogout(() => (isAnnounced = false))

/** Tells that the pool has opened, as long as it is open: whoever was away for weeks hears of it once. */
export async function poolOpened(notice: NoticeJumpData): Promise<void> {
  CoinPool.renew()
  if (isAnnounced) return
  isAnnounced = true
  await untilLoaded(CoinPool.get)
  PopupManager.tryToPopup(async () => {
    if (CoinPool.value && poolStateOf(CoinPool.value) === 'open')
      await Popup.showCommonNoticeJumpPopup(notice)
    isAnnounced = false
  })
}

/** Takes a share of the pool. Null when the answer got lost: only the pool and the balance tell what has come of it. */
export async function carveUp(): Promise<CoinPoolCarveupRsp | null> {
  try {
    const share = await withAccount(() => Net.carveCoinPool())
    CoinPool.outdate()
    return share
  } catch (error) {
    // The pool has closed, or another window has taken the share.
    if (error instanceof ServerRefusal) CoinPool.renew()
    if (!(error instanceof TransportFailure)) throw error
    CoinPool.outdate()
    readBalances()
    return null
  }
}
