import { when } from 'mobx'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { typing } from '../main/typing'
import { UserModel } from '../mine/userModel'
import { UserStatusManager } from '../mine/userStatusManager'
import type { Call } from './call'
import { CallManager } from './callManager'

/** The call whose warning waits until the user has stopped buying coins or writing. */
let waiting: Call | null = null

const isBusy = () => layers.isBuying || typing.isOn

/**
 * Warns the user that the coins for the call will soon run out. While the user is buying coins or writing, only a toast
 * says so. The sheet with the warning then follows if the user has not bought enough.
 */
export async function warnOfFewCoins(): Promise<void> {
  const { call } = CallManager
  if (!call) return
  if (!isBusy()) return void Popup.showCoinNotEnoughBS(true)
  Toast.show('您的金豆余额即将不足', 'center')
  if (call === waiting) return
  waiting = call
  while (isBusy()) await when(() => !isBusy())
  // New coins may have just arrived.
  if (call === CallManager.call) await UserStatusManager.account.get().catch(() => {})
  waiting = null
  if (call === CallManager.call && (UserModel.coin ?? 0) < call.coin) void warnOfFewCoins()
}
