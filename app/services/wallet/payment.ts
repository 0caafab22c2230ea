import { reaction } from 'mobx'
import { atLogout } from '@/core/account'
import type { RechargeWay, RechargeWayEnum } from '@/core/enums'
import { TransportFailure } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { unlessCancelled } from '@/navigation/whileLoading'
import { CashierOrder } from '@/platform/cashier'
import { windowNotes } from '@/platform/preferences'
import { readBalances } from './awards'
import { RechargeData } from './rechargeData'

/** The number of the order whose end is not known yet, and its channel. */
const KEY = 'payment'
/** Where the purchase was started. */
const WAY = 'payment way'
const RETRY = 5000
const CREDITING = 2000

async function orderOf(trade: string): Promise<CashierOrder> {
  return new CashierOrder(new URL(`${await SystemConfig.getH5Prefix()}cashier`, location.href), trade)
}

function tell(isPaid: boolean, channel: string): void {
  const name = channel === 'ALI' ? SystemConfig.BFZ : ''
  if (!isPaid) return Toast.show(`${name}支付失败`, 'bottom')
  readBalances()
  // Mostly the server has told of the coins by then: once is enough. After a reload it may not have.
  setTimeout(() => RechargeData.curRechargeWay && Toast.show(`${name}支付成功`, 'bottom'), CREDITING)
}

/**
 * Ends the last order if that has not been done: it has been paid, or from now on it cannot be. True when it was paid;
 * null when there is none. Fails while the provider cannot be asked. `isGivenUp`: nobody waits for that order any more.
 */
export async function settlePayment({ isGivenUp = false } = {}): Promise<boolean | null> {
  const held = windowNotes.get(KEY)
  if (!held) return null
  const [channel, trade] = held.split(' ') as [string, string]
  const order = await orderOf(trade)
  const isPaid = await order.close().catch(() => {
    throw new TransportFailure('no answer from the cashier')
  })
  if (windowNotes.get(KEY) !== held) return null
  windowNotes.remove(KEY)
  if (isPaid || !isGivenUp) tell(isPaid, channel)
  return isPaid
}

/** Asks until it is known how the last order has ended. */
async function settleInBackground(held = windowNotes.get(KEY)): Promise<void> {
  if (held !== windowNotes.get(KEY)) return
  try {
    await settlePayment()
  } catch {
    setTimeout(() => void settleInBackground(held), RETRY)
  }
}

/** The window may have been loaded anew in the middle of a payment. */
export function resumePayment(): void {
  RechargeData.curRechargeWay ??= windowNotes.get(WAY) as RechargeWayEnum | null
  void settleInBackground()
}

/** Has an order paid at the cashier. True when the money is there. */
export async function pay(trade: string, channel: RechargeWay): Promise<boolean> {
  const order = await orderOf(trade)
  windowNotes.set(KEY, `${channel} ${trade}`)
  const answer = await Popup.showCashierBS(order)
  if (answer) {
    windowNotes.remove(KEY)
    return true
  }
  const settle = () => settlePayment({ isGivenUp: answer === false })
  try {
    return (await unlessCancelled('正在确认支付结果...', settle)) === true
  } catch {
    Toast.show('网络不稳定,支付结果确认后会告诉你', 'center')
    void settleInBackground()
    return false
  }
}

reaction(
  () => RechargeData.curRechargeWay,
  (way) => (way ? windowNotes.set(WAY, way) : windowNotes.remove(WAY)),
)
atLogout(() => windowNotes.remove(KEY))
