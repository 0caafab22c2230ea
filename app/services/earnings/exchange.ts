import { PASSED } from '@contract/codes'
import type { ExchangeItem } from '@contract/records/earnings'
import type { UserAccountInfo, UserInfo } from '@contract/records/user'
import { Declined, TransportFailure } from '@/core/net/failures'
import { untilLoaded } from '@/core/untilLoaded'
import { Toast } from '@/navigation/toast'
import { UserStatusManager } from '../mine/userStatusManager'
import { readBalances, withAccount } from '../wallet/awards'
import { ExchangeData } from './exchangeData'

export const CASH = 1
export const COINS = 2

/** The fee, in points, for exchanging `score` points for money. `rate` is in percent. */
export const feeOf = (score: number, rate: number): number => score * (rate / 100)

type Checked = Pick<UserInfo, 'phone' | 'real_name_auth' | 'real_person_auth'>

/** The first reason why a user cannot choose an option; null if there is none. */
export function obstacleTo(
  { type, score }: ExchangeItem,
  { balance, rate, user }: { balance: number; rate: number; user: Checked | null },
): 'score' | 'fee' | 'phone' | 'identity' | null {
  if (balance < score) return 'score'
  if (type === COINS) return null
  if (balance < score + feeOf(score, rate)) return 'fee'
  if (!user?.phone) return 'phone'
  return user.real_name_auth === PASSED && user.real_person_auth === PASSED ? null : 'identity'
}

/** Tells the user to look for the result in the list of exchanges, which the caller opens. */
export const tellUnsure = () => Toast.show('网络不稳定,请在兑换记录中确认结果', 'center')

let isBooking = false
/** Whether the reply to the last exchange got lost, and the new balance is not loaded yet. */
let isInDoubt = false

/** Whether the last exchange is not finished yet. If so, a toast says it. */
export function isOccupied(): boolean {
  const isBusy = isBooking || isInDoubt
  if (isBusy) Toast.show('上一笔兑换正在处理,请稍候', 'center')
  return isBusy
}

/**
 * Runs `prepare`, books an exchange, and takes over the new balance. False if the answer got lost: the exchange may be
 * booked all the same, so the user has to see the records before trying again.
 */
export async function book(
  exchange: () => Promise<UserAccountInfo>,
  prepare = async () => {},
): Promise<boolean> {
  if (isOccupied()) throw new Declined('an exchange is being booked')
  isBooking = true
  try {
    await prepare()
    return await settle(exchange)
  } finally {
    isBooking = false
    ExchangeData.renew()
  }
}

async function settle(exchange: () => Promise<UserAccountInfo>): Promise<boolean> {
  try {
    await withAccount(async () => ({ account: await exchange() }))
    return true
  } catch (error) {
    if (!(error instanceof TransportFailure)) throw error
    readBalances()
    isInDoubt = true
    void untilLoaded(UserStatusManager.account.ask).then(() => (isInDoubt = false))
    return false
  }
}
