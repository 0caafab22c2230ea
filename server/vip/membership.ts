import { AwardKind } from '@contract/codes'
import type { VPConfig } from '@contract/records/wallet'
import { type Account, isMember } from '../account'
import { pricesOf } from '../chat/intimacy'
import { DAY, dateTimeText } from '../time'
import { grant } from '../wallet/awards'
import type { World } from '../world'

/** The price and the benefits of the VIP membership. `VPConfig` explains the fields. */
export const membership: VPConfig = {
  pri: 30,
  ios_pri: 30,
  fr_chat: 30,
  chat_sl: 5,
  vid_sl: 9,
  fr_cl: 3,
  expire_day: 30,
  vp_give: 0,
  replace: [
    '尊贵身份标识',
    '每期%s条免费消息 其余%s折',
    '每期%s次免费视频',
    '专属在线客服',
    '隐身访问不留痕',
    '优先推荐曝光',
    '私信通话价格%s折',
  ],
}

/** Extends a running membership, or starts a new one. */
export function addDays(user: Account, days: number, now: number): void {
  const start = isMember(user, now) ? Date.parse(user.vp_expire) : now
  user.vp_expire = dateTimeText(start + days * DAY)
  user.vp_total_day += days
  user.vp = 1
}

/** Gives a user one paid term, with the free messages and calls that belong to it. */
export function startTerm(world: World, user: Account): void {
  addDays(user, membership.expire_day, world.now())
  grant(world, user, { type: AwardKind.CHAT_CARD, num: membership.fr_chat }, '')
  grant(world, user, { type: AwardKind.VIDEO_COUPON, num: membership.fr_cl }, '')
}

const tenths = (price: number, of: number) => Math.ceil((price * of) / 10)

/**
 * What messages to `user` and calls with `user` cost the payer. Members pay less, and angels of each other call for
 * free. Whether two users also write for free is decided by `chargeFor`.
 */
export function pricesFor(world: World, payer: Account, user: Account) {
  const { chatp, voip, vidp } = pricesOf(user, world.intimacy.of(payer.id, user.id))
  const { chat_sl, vid_sl } = isMember(payer, world.now()) ? membership : { chat_sl: 10, vid_sl: 10 }
  const calls = world.guards.areAngels(payer.id, user.id) ? 0 : vid_sl
  return { chatp: tenths(chatp, chat_sl), voip: tenths(voip, calls), vidp: tenths(vidp, calls) }
}
