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

/** The weekly pool, and how many shares of it the user can take. */
export const CoinPool = new Held(() => Net.coinPool(), KEPT)

atNewDay(CoinPool.renew)

export type PoolState = 'waiting' | 'open' | 'closed'

/** The pool is open from `open_carve_up` on, and closed from `close_carve_up` on. */
export function poolStateOf(
  { open_carve_up, close_carve_up }: Pick<CoinPoolRsp, 'open_carve_up' | 'close_carve_up'>,
  now = Date.now(),
): PoolState {
  if (now < open_carve_up * 1000) return 'waiting'
  return now < close_carve_up * 1000 ? 'open' : 'closed'
}

/** Whether a notice about the opened pool is waiting to be shown, or is on the screen. */
let isAnnounced = false
atLogout(() => (isAnnounced = false))

/**
 * Tells the user that the pool has opened, unless it is closed again. After a long absence several of these notices may
 * come at the same time: only one is shown.
 */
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

/** Takes a share of the pool. Null if the answer got lost: the pool and the balance then show whether it was taken. */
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
