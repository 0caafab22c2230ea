import { AwardKind } from '@contract/codes'
import { HttpError } from '../http/body'
import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'
import { addDays } from '../vip/membership'
import { type Grant, awardNames, grant, present } from './awards'
import { demands } from './demands'

function positive(value: unknown, name: string): number {
  if (!Number.isInteger(value) || Number(value) < 1)
    throw new HttpError(400, `${name}: a whole number from 1`)
  return Number(value)
}

export const walletPanel: Panel = {
  title: '钱包与VIP',
  forms: {
    grant: {
      button: '发放',
      fields: {
        user: '用户 id',
        type: awardNames,
        num: '数量',
        id: '礼物或装扮 id',
        envelope: { 0: '直接到账', 1: '装进红包' },
      },
      run(world, { user, type, num, id, envelope }) {
        const account = accountOf(world, user, 'user')
        const kind = Object.values(AwardKind).find((one) => one === Number(type))
        if (!kind) throw new HttpError(400, 'type: 1 to 8')
        const needsId = kind === AwardKind.GIFT || kind === AwardKind.ITEM
        const award: Grant = { type: kind, num: positive(num, 'num'), id: needsId ? positive(id, 'id') : 0 }
        if (envelope) present(world, account, '系统奖励', [award])
        else {
          grant(world, account, award, '[系统]发放')
          world.tellBalance(account.id)
        }
        return { coin: account.coin, score: account.score }
      },
    },
    vip: {
      button: '赠送VIP',
      fields: { user: '用户 id', days: '天数' },
      run(world, { user, days }) {
        const account = accountOf(world, user, 'user')
        addDays(account, positive(days, 'days'), world.now())
        world.tellBalance(account.id)
        return { expire: account.vp_expire }
      },
    },
    demand: {
      button: '充值前要求确认',
      fields: {
        user: '用户 id',
        key: {
          remind_fraud_popup: '风险提示',
          word_sure: '输入文字',
          audio_sure: '朗读录音',
          video_sure: '朗读录像',
          common_answer: '答题',
          high_risk_answer: '高风险答题',
        },
      },
      run(world, { user, key }) {
        if (!Object.hasOwn(demands, String(key))) throw new HttpError(400, 'key: no such confirmation')
        world.demands.set(accountOf(world, user, 'user'), String(key))
        return {}
      },
    },
  },
}
