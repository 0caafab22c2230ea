import { SmsPurpose } from '@contract/codes'
import type { MemberHandlers } from '../api/handlers'
import { rowsAfter } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { redeemCode } from '../login/handlers'
import { isIdNumber } from '../text'
import { dateTimeText } from '../time'
import { unitOf } from './coinPool'
import { CASH, COINS, FEE, options } from './options'
import { figuresOf, pointsOf } from './points'

const ROWS = 10
const INCOME = 1
const EXPENSE = 2

const texts = {
  online: '对方付费发来的消息，[24小时内回复]后积分立即到账',
  no_avail: '超过24小时没有回复的消息，积分会失效，金豆退还给对方',
  apply:
    '1. 提现服务费为所兑积分的[6%]，与积分一并扣除;2. 请确认账号与真实姓名一致，否则无法到账;3. 审核通过后预计[2个工作日内]到账;4. 审核未通过或打款失败时，积分和服务费全额退还',
}

export const earnings = {
  exchangeItem: ({ world, me }) => ({
    exchange_list: options,
    ...figuresOf(world, me),
    super_invite_id: 0,
    detail: texts,
    open_week_task: 0,
  }),

  exchangeCoin({ world, me }, { id }) {
    world.exchanges.book(me, id ?? 0, COINS)
    return me
  },

  exchangeCash({ world, me }, { id }) {
    world.exchanges.book(me, id ?? 0, CASH)
    return me
  },

  exchangeRecord({ world, me }, { last_id }) {
    const page = rowsAfter(world.exchanges.of(me), last_id, ROWS)
    const list = page.list.map(({ id, option, fee, time, finished, status, reason }) => ({
      id,
      price: option.score,
      num: option.num,
      service_charge: fee,
      finish_time: finished === null ? '' : dateTimeText(finished),
      create_time: dateTimeText(time),
      status,
      type: option.type,
      reason,
    }))
    return { ...page, list }
  },

  scoreRecord({ world, me }, { last_id, type }) {
    const rows = pointsOf(world, me).filter(({ change_num }) =>
      type === INCOME ? change_num > 0 : type === EXPENSE ? change_num < 0 : true,
    )
    return rowsAfter(rows, last_id, ROWS)
  },

  /** Whether the user has accepted the agreement for withdrawals, which happens with the first withdrawal. */
  checkExchangePrivacy: ({ world, me }) => ({
    status: world.exchanges.of(me).some(({ option }) => option.type === CASH) ? 1 : 0,
    agreement: 'agreement/withdraw',
    title: '《提现服务协议》',
  }),

  getWithdrawAccount({ world, me }) {
    const { account = '', real_name = '' } = world.exchanges.payees.get(me.id) ?? {}
    return {
      account,
      real_name,
      service_base: 0,
      service_base_charge: 0,
      service_service_charge: FEE,
      service_charge_desc: '服务费用于代缴税费和打款手续费',
    }
  },

  setWithdrawAccount(context, { account, real_name, code, card_number }) {
    const { world, me } = context
    if (!account.trim() || !real_name.trim()) throw new Refusal(400, '请填写收款账户和真实姓名')
    if (card_number && !isIdNumber(card_number)) throw new Refusal(400, '身份证号格式不正确')
    if (!me.phone) throw new Refusal(400, '请先去我的认证中心绑定手机号')
    redeemCode(context, me.phone, SmsPurpose.WITHDRAWAL, code)
    world.exchanges.payees.set(me.id, { account, real_name })
  },

  coinPool: ({ world, me }) => world.pool.stateFor(me),

  coinPoolRank: ({ world, me }, { page }) => ({ list: world.pool.winnersOn(me, page) }),

  carveCoinPool({ world, me }) {
    const won = world.pool.carve(me)
    const unit = unitOf(me)
    return {
      award_coin: unit === 'coin' ? won : 0,
      award_score: unit === 'score' ? won : 0,
      account: me,
    }
  },
} satisfies MemberHandlers
