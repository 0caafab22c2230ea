import { PASSED, RefusalCode } from '@contract/codes'
import type { ExchangeItem } from '@contract/records/earnings'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { COMMON, notify } from '../messages/notices'
import { DAY } from '../time'
import type { LedgerRow } from '../wallet/ledger'
import type { World } from '../world'
import { CASH, feeOf, options } from './options'

/** `status` of an exchange. */
export const Status = { REVIEWING: 1, REFUSED: 2, PAYING: 3, DONE: 4, RETURNED: 6 } as const

interface Exchange {
  id: number
  user: Account
  option: ExchangeItem
  /** In points, on top of the price. */
  fee: number
  time: number
  finished: number | null
  status: (typeof Status)[keyof typeof Status]
  reason: string
}

/** The account that receives the cash. */
interface Payee {
  account: string
  real_name: string
}

/** Why a user cannot book this option; null if nothing is missing. The app checks in the same order. */
export function refusalOf(user: Account, option: ExchangeItem, payee?: Payee): Refusal | null {
  if (user.score < option.score) return new Refusal(400, '积分不足')
  if (option.type !== CASH) return null
  if (user.score < option.score + feeOf(option)) return new Refusal(400, '积分不足以支付手续费')
  if (!user.phone) return new Refusal(400, '请先去我的认证中心绑定手机号')
  if (user.real_name_auth !== PASSED || user.real_person_auth !== PASSED)
    return new Refusal(RefusalCode.NO_NAME_CHECK, '请先完成实名认证和真人认证')
  return payee ? null : new Refusal(400, '请先填写收款账户')
}

/**
 * Exchanges points for coins or cash. Cash is reviewed, then paid. If the reviewer refuses or the payment fails, the
 * user gets the points back.
 */
export class Exchanges {
  /** The account for withdrawals of each user, by user id. */
  readonly payees = new Map<number, Payee>()
  readonly #all: Exchange[] = []
  readonly #rows = new Map<LedgerRow, Exchange>()

  constructor(private readonly world: World) {}

  /** Deletes the payee of a user who has left. */
  forget(userId: number): void {
    this.payees.delete(userId)
  }

  /** The newest first. */
  of(user: Account): Exchange[] {
    return this.#all.filter((exchange) => exchange.user === user).toReversed()
  }

  /** The exchange that a row of the ledger paid for. */
  paidBy(row: LedgerRow): Exchange | undefined {
    return this.#rows.get(row)
  }

  /** Checks an exchange, and takes its points. Coins are credited immediately, cash is reviewed first. */
  book(user: Account, id: number, type: number): void {
    const option = options.find((one) => one.id === id && one.type === type)
    if (!option) throw new Refusal(404, '该兑换项已下架')
    const refusal = refusalOf(user, option, this.payees.get(user.id))
    if (refusal) throw refusal
    const [fee, time] = [feeOf(option), this.world.now()]
    const { ledger } = this.world
    const isCash = type === CASH
    const change = { score: -(option.score + fee), coin: isCash ? 0 : option.num }
    const isTaken = ledger.change(user, change, isCash ? `提现[¥${option.num}]` : `兑换[${option.num}金豆]`)
    if (!isTaken) throw new Refusal(403, '通话中刚到账的积分正在确认，请几秒后再试')
    const exchange: Exchange = {
      id: this.#all.length + 1,
      user,
      option,
      fee,
      time,
      finished: isCash ? null : time,
      status: isCash ? Status.REVIEWING : Status.DONE,
      reason: '',
    }
    this.#all.push(exchange)
    this.#rows.set(ledger.rowsOf(user.id, 'score')[0]!, exchange)
    if (isCash) this.#review(exchange)
  }

  #review(exchange: Exchange): void {
    const { user, option } = exchange
    const { account, real_name } = this.payees.get(user.id)!
    const withdrawal = { user, text: `¥${option.num} → ${account} ${real_name}`, outlivesUser: true }
    const pay = (isPaid: boolean, reason: string) =>
      this.#end(exchange, isPaid ? Status.DONE : Status.RETURNED, reason)
    this.world.reviews.add({
      ...withdrawal,
      kind: '提现审核',
      usualReason: '收款人与实名认证不一致',
      decide: (isApproved, reason) => {
        if (!isApproved) return this.#end(exchange, Status.REFUSED, reason)
        if (option.is_quick) return this.#end(exchange, Status.DONE)
        exchange.status = Status.PAYING
        this.world.tellBalance(user.id)
        this.world.reviews.add({
          ...withdrawal,
          kind: '提现打款',
          usualReason: '收款账户信息有误',
          decide: pay,
        })
      },
    })
  }

  #end(exchange: Exchange, status: Exchange['status'], reason = ''): void {
    const { user, option, fee } = exchange
    Object.assign(exchange, { status, reason, finished: this.world.now() })
    // Users who have left get no points back.
    if (status !== Status.DONE && !user.is_gone) {
      const change = { score: option.score + fee, purpose: 'refund' } as const
      this.world.ledger.change(user, change, `提现[¥${option.num}]未成功，退还积分`)
      notify(this.world, user, {
        message_type: COMMON,
        title: `提现¥${option.num}未成功`,
        content: `${reason}，积分和服务费已全额退还。`,
        extra_data: { jump_type: '1', jump_route: 'EXCHANGE_RECORD', jump_desc: '查看兑换记录' },
      })
    }
    this.world.tellBalance(user.id)
  }
}

/** When a withdrawal is expected to be over. */
export const expectedEnd = ({ time }: Exchange) => time + 2 * DAY
