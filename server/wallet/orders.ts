import { Changed } from '@contract/codes'
import { randomBytes } from 'node:crypto'
import type { Account } from '../account'
import { MINUTE } from '../time'
import type { World } from '../world'

export interface Product {
  /** Two orders with the same key are for the same thing. */
  key: string
  name: string
  /** Yuan. */
  price: number
  deliver(world: World, buyer: Account): void
}

interface Order {
  id: number
  /** Identifies the order for the payment provider. It is random, since anybody who knows it can pay the order. */
  token: string
  buyer: Account
  product: Product
  /** 1 WeChat Pay, 2 Alipay. */
  channel: number
  state: 'open' | 'paid' | 'closed'
  until: number
  /** When the money came. */
  paidAt: number | null
}

/** Whether an order is for coins, not for a VIP membership. */
export const isRecharge = ({ product }: Order) => product.key !== 'vp'

const OPEN_FOR = 15 * MINUTE

/** What users buy for money. Each user has at most one open order, and each order is delivered once. */
export class Orders {
  readonly #all: Order[] = []
  readonly #open = new Map<Account, Order>()

  constructor(private readonly world: World) {}

  /** Opens an order. If the same order is already open, it is returned instead: the first reply may have got lost. */
  place(buyer: Account, product: Product, channel: number): Order {
    const held = this.#open.get(buyer)
    if (held) this.#expire(held)
    if (held?.state === 'open') {
      if (held.product.key === product.key && held.channel === channel) return held
      this.#end(held, 'closed')
    }
    const [id, token] = [this.#all.length + 1, randomBytes(16).toString('hex')]
    const until = this.world.now() + OPEN_FOR
    const order: Order = { id, token, buyer, product, channel, state: 'open', until, paidAt: null }
    this.#all.push(order)
    this.#open.set(buyer, order)
    return order
  }

  find(token: string): Order | undefined {
    const order = this.#all.find((one) => one.token === token)
    if (order) this.#expire(order)
    return order
  }

  /** The payment provider has received the money: delivers the order, if it is still open. */
  pay(order: Order): void {
    this.#expire(order)
    if (order.state !== 'open') return
    this.#end(order, 'paid')
    order.paidAt = this.world.now()
    order.product.deliver(this.world, order.buyer)
    this.world.signal(order.buyer.id, 'user_change_signal', { type: Changed.BALANCE, data: { recharge: 1 } })
    if (!isRecharge(order)) return
    this.world.given.take(order.buyer, 'recharge')
    this.world.tasks.did(order.buyer, 'recharge')
  }

  /** Closes an open order, so that it cannot be paid any more. A paid order stays paid. */
  close(order: Order): void {
    if (order.state === 'open') this.#end(order, 'closed')
  }

  /** Closes the open order of a user who has left, and would get nothing for the money. */
  forget(buyer: Account): void {
    const held = this.#open.get(buyer)
    if (held) this.close(held)
  }

  /** What a user has paid for, the newest first. */
  paidBy(buyer: Account): Order[] {
    return this.#all.filter((order) => order.buyer === buyer && order.state === 'paid').toReversed()
  }

  #expire(order: Order): void {
    if (order.until <= this.world.now()) this.close(order)
  }

  #end(order: Order, state: 'paid' | 'closed'): void {
    order.state = state
    this.#open.delete(order.buyer)
  }
}
