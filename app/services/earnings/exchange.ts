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

/** Points that a service rate in percent takes on top. */
export const feeOf = (score: number, rate: number): number => score * (rate / 100)

type Checked = Pick<UserInfo, 'phone' | 'real_name_auth' | 'real_person_auth'>

/** The first thing that keeps a user from an option, if anything does. */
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

/** Says why the records open. */
export const tellUnsure = () => Toast.show('网络不稳定,请在兑换记录中确认结果', 'center')

let isBooking = false
/** The answer to the last one got lost, and the balance has yet to tell whether it counted. */
let isInDoubt = false

/** One exchange at a time: true, and the user is told, while another is on its way. */
export function isOccupied(): boolean {
  const isBusy = isBooking || isInDoubt
  if (isBusy) Toast.show('上一笔兑换正在处理,请稍候', 'center')
  return isBusy
}

/**
 * Books an exchange, after what it needs, and takes over the balances that it leaves. False when its answer got lost: it
 * may be booked all the same, which only the records tell. It is not to be offered again before the user has seen them.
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
