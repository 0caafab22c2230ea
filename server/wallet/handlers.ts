import { RefusalCode } from '@contract/codes'
import { banner } from '../activity/banners'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { rowsAfter } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { dateTimeText } from '../time'
import { isRecharge, type Product } from './orders'
import { coinProduct, firstPacks, listedPacks, packages, packProduct } from './packages'

const ROWS = 10
export const INCOME = 1
export const EXPENSE = 2
export const WECHAT = 1
export const ALIPAY = 2

/** Orders something for money, unless the user has to confirm it first. */
export function place({ world, me }: MemberContext, channel: number | null, product: Product) {
  if (channel !== WECHAT && channel !== ALIPAY) throw new Refusal(400, '请选择支付方式')
  if (world.demands.of(me)) throw new Refusal(RefusalCode.CONFIRM_FIRST, '请先完成充值确认')
  const { id, token } = world.orders.place(me, product, channel)
  return {
    id,
    price: product.price,
    pay_info: channel === WECHAT ? { prepayid: token } : { body: `trade_no=${token}` },
  }
}

const isFirstRecharge = ({ world, me }: MemberContext) => !world.given.has(me, 'recharge')

export const wallet = {
  rechargeItem(context) {
    const { world, me } = context
    const last = world.orders.paidBy(me).find(isRecharge)
    const isFirst = isFirstRecharge(context)
    return {
      first_recharge: isFirst ? listedPacks : [],
      recharge: packages,
      pay_method: ['wx', 'ali'],
      active_recharge: { desc: '开通VIP聊天更省', point: '1', jump_type: '1', jump_uri: 'VP_PAGE' },
      last_recharge_price: last?.product.price ?? 0,
      banner: [...(isFirst ? [banner('first', 'FIRST_RECHARGE_POPUP')] : []), banner('vip', 'VP_PAGE')],
    }
  },

  rechargeBuy(context, { id, type }) {
    const item = packages.find((one) => one.id === id)
    if (!item) throw new Refusal(400, '该充值项已下架')
    return place(context, type, coinProduct(item))
  },

  rechargeFirstBuy(context, { id, type }) {
    const pack = firstPacks.find((one) => one.id === id)
    if (!pack || !isFirstRecharge(context)) throw new Refusal(400, '首充礼包仅限首次充值购买')
    return place(context, type, packProduct(pack))
  },

  checkRechargeRemind({ world, me }) {
    const demand = world.demands.of(me)
    if (!demand) throw new Refusal(400, '已完成确认，请重新支付')
    return demand
  },

  finishRechargeRemind: ({ world, me }, { module_key, content }) =>
    world.demands.reply(me, module_key, content),

  coinRecord({ world, me }, { last_id, type }) {
    const rows = world.ledger
      .rowsOf(me.id, 'coin')
      .filter(({ amount }) => (type === INCOME ? amount > 0 : type === EXPENSE ? amount < 0 : true))
    const page = rowsAfter(rows, last_id, ROWS)
    const list = page.list.map(({ id, amount, tip, time }) => ({
      id,
      change_num: amount,
      tip,
      create_time: dateTimeText(time),
    }))
    return { ...page, list }
  },
} satisfies MemberHandlers
