import { when } from 'mobx'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { UserModel } from '../mine/userModel'
import { UserStatusManager } from '../mine/userStatusManager'
import type { Call } from './call'
import { CallManager } from './callManager'

/** The call whose warning waits until the user has stopped buying coins. */
let waiting: Call | null = null

/**
 * Warns the user that the coins for the call will soon run out. While the user is buying coins, only a toast says so.
 * The sheet with the warning then follows if the user stops without having bought enough.
 */
export async function warnOfFewCoins(): Promise<void> {
  const { call } = CallManager
  if (!call) return // The call has ended while the user was writing.
  if (!layers.isBuying) return void Popup.showCoinNotEnoughBS(true)
  Toast.show('您的金豆余额即将不足', 'center')
  if (call === waiting) return
  waiting = call
  while (layers.isBuying) await when(() => !layers.isBuying)
  // New coins may have just arrived.
  if (call === CallManager.call) await UserStatusManager.account.get().catch(() => {})
  waiting = null
  if (call === CallManager.call && (UserModel.coin ?? 0) < call.coin) void warnOfFewCoins()
}
