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

/** Name of the note with the channel and the number of the order whose outcome is not known yet. */
const KEY = 'payment'
/** Name of the note that says where the purchase was started. */
const WAY = 'payment way'
const RETRY = 5000
/** Milliseconds within which the coins usually arrive after a payment. */
const CREDITING = 2000

async function orderOf(trade: string): Promise<CashierOrder> {
  return new CashierOrder(new URL(`${await SystemConfig.getH5Prefix()}cashier`, location.href), trade)
}

function tell(isPaid: boolean, channel: string): void {
  const name = channel === 'ALI' ? SystemConfig.BFZ : ''
  if (!isPaid) return Toast.show(`${name}支付失败`, 'bottom')
  readBalances()
  // Usually the server has signalled the coins by then, which has shown a toast and cleared `curRechargeWay`.
  setTimeout(() => RechargeData.curRechargeWay && Toast.show(`${name}支付成功`, 'bottom'), CREDITING)
}

/**
 * Closes the last order, so that it can no longer be paid. True if it was already paid, false if not, null if no order
 * is open. Fails if the payment provider does not answer. With `isGivenUp`, no toast says that the payment has failed.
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

/** Repeats `settlePayment` until the outcome of the last order is known. */
async function settleInBackground(held = windowNotes.get(KEY)): Promise<void> {
  if (held !== windowNotes.get(KEY)) return
  try {
    await settlePayment()
  } catch {
    setTimeout(() => void settleInBackground(held), RETRY)
  }
}

/** Settles a payment during which the page was reloaded, if there is one. */
export function resumePayment(): void {
  RechargeData.curRechargeWay ??= windowNotes.get(WAY) as RechargeWayEnum | null
  void settleInBackground()
}

/** Opens the cashier, where the user pays the order. True if it is known to be paid. */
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
