import type { NoticeJumpData } from '@contract/records/signals'
import type { CoinPoolCarveupRsp, CoinPoolRsp } from '@contract/records/tasks'
import type { ImMessage } from '@contract/relay'
import { atLogout } from '@/core/account'
import { atNewDay, isToday } from '@/core/day'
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

/**
 * The texts of the notices about the pool that wait or are on the screen, each with whether the newest notice with this
 * text is from today.
 */
const announced = new Map<string, boolean>()
atLogout(() => announced.clear())

/**
 * Shows a notice about the pool, such as that it has opened. Notices of earlier days are shown only while the pool is
 * open. After a long absence the same notice may come several times: it is shown once.
 */
export async function poolNoticed(
  notice: NoticeJumpData,
  { timestamp }: Pick<ImMessage, 'timestamp'>,
): Promise<void> {
  const { content } = notice
  const isRepeated = announced.has(content)
  announced.set(content, isToday(timestamp))
  CoinPool.renew()
  if (isRepeated) return
  if (!announced.get(content)) await untilLoaded(CoinPool.get)
  PopupManager.tryToPopup(async () => {
    if (announced.get(content) || (CoinPool.value && poolStateOf(CoinPool.value) === 'open'))
      await Popup.showCommonNoticeJumpPopup(notice)
    announced.delete(content)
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
