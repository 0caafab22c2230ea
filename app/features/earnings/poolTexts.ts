import type { CoinPoolRankItem, CoinPoolRsp } from '@contract/records/tasks'
import { FEMALE } from '@contract/codes'
import { Global } from '@/core/global'
import { toShowName } from '@/core/text'

/** Women share points, everybody else coins. */
export interface PoolKind {
  isFemale: boolean
  unit: '积分' | '金豆'
}

export function poolKind(): PoolKind {
  const isFemale = Global.sex === FEMALE
  return { isFemale, unit: isFemale ? '积分' : '金豆' }
}

/** An amount with at least three digits, in groups of three. */
export const toMoneyStr = (amount: number): string =>
  String(amount)
    .padStart(3, '0')
    .replace(/\B(?=(\d{3})+$)/g, ',')

export const winnerLine = ({ nickname, num }: CoinPoolRankItem, { unit }: PoolKind): string =>
  ` 恭喜 【${toShowName(nickname)}】 瓜分金库获得${num}${unit}奖励`

/** The rules of the pool. The server sends their figures in a fixed order (`rule_desc`). */
export function ruleText(
  { rule_desc: figures, success_condition }: CoinPoolRsp,
  { isFemale }: PoolKind,
): string {
  const now = (position: number) => figures[position] || '0'
  const [poured, calls, gifts, volume, recharge, invitations] = figures
  const unit = isFemale ? '积分' : '金豆'
  const moved = isFemale
    ? `视频/语音收益的${calls}、收礼收益的${gifts}`
    : `视频/语音消耗金豆的${calls}、送礼消耗金豆的${gifts}`
  const common =
    `        为感谢大家对本平台的支持, Kivora官方每周会往金库注入${poured}${unit}，另外这周每个用户${moved}` +
    '也会注入到金库中, 完成下面任意一项都能在下周金库开启时获得瓜分金库机会。每周一金库会重置，周一中午12点开启瓜分上周金库，周四中午12点结束, 先到先得, 记得上线领取奖励, 超过该时间段则上周瓜分次数自动清零哦。(温馨提示: 次数统计有5~10分钟延迟)\n' +
    '        本平台官方拥有本活动的最终解释权, 并保留随时修改、暂停、取消、终止本活动的权利, 如您遇到任何问题, 请通过在线客服与我们联系\n' +
    '参与方式(完成下方任一条件均可):\n'
  if (isFemale)
    return (
      common +
      `1.收益达到${volume}积分(当前:${now(8)}积分)\n` +
      `2.邀请充值达到${recharge}元(当前:${now(7)}元)\n` +
      '3.上述条件增加的瓜分次数不冲突,完成度越高瓜分次数越多'
    )
  return (
    common +
    `1.视频/语音、送礼消耗达到${volume}金豆(当前:${now(8)}金豆)\n` +
    `2.充值达到${recharge}元(当前:${now(7)}元)\n` +
    `3.邀请成功人数达到${invitations}位(当前:${now(6)}位)\n` +
    `  (邀请成功标准:收益>=${success_condition.profit}积分或充值>=${success_condition.recharge}元)\n` +
    '4.上述条件增加的瓜分次数不冲突,完成度越高瓜分次数越多'
  )
}
