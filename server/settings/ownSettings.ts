import { OFF, ON, PASSED } from '@contract/codes'
import type { ChargeSettingItem, ChargeSettingRsp } from '@contract/records/config'
import type { EditUserSystemProfileReq } from '@contract/records/user'
import { type Account, mayHide } from '../account'
import { Refusal } from '../api/refusal'
import { valueOf } from '../levels'
import type { World } from '../world'

type Key = keyof EditUserSystemProfileReq

const priceList = (...prices: [price: number, level: number][]): ChargeSettingItem[] =>
  prices.map(([key, level]) => ({ key, level, charm_limit: valueOf(level) }))

/** The prices that a user may choose, each with the charm level that it needs. */
export const prices: ChargeSettingRsp = {
  voice: priceList([20, 0], [25, 0], [30, 2], [35, 4], [40, 6], [50, 10], [60, 15]),
  video: priceList([30, 0], [35, 0], [40, 2], [45, 4], [50, 6], [60, 10], [70, 15]),
  appo: priceList([30, 0], [35, 0], [40, 2], [45, 4], [50, 6], [60, 10], [70, 15]),
  chat: priceList([2, 0], [3, 0], [4, 2], [5, 4], [6, 6]),
}

const priceLists: { [K in Key]?: ChargeSettingItem[] } = {
  voip: prices.voice,
  vidp: prices.video,
  appovidp: prices.appo,
  chatp: prices.chat,
}

/** Why a user may not switch a setting on; false if it is allowed. */
const conditions: { [K in Key]?: (user: Account, now: number) => string | false } = {
  open_cge: ({ real_name_auth }) => real_name_auth !== PASSED && '完成实名认证后才能开启收费',
  open_stealth: (user, now) => !mayHide(user, now) && '完成实名认证或开通VIP后才能隐身',
}

/** Changes the user's switches and prices. If one of them is refused, none is changed. */
export function changeSettings(world: World, user: Account, request: EditUserSystemProfileReq): void {
  const changes = Object.entries(request).filter(([, value]) => value !== null) as [Key, number][]
  for (const [key, value] of changes) {
    const list = priceLists[key]
    const price = list?.find((item) => item.key === value)
    if (list ? !price : value !== ON && value !== OFF) throw new Refusal(400, '设置不正确')
    if (price && user.charm < price.charm_limit)
      throw new Refusal(403, `魅力等级达到${price.level}级才能设置哦~`)
    const reason = value === ON && conditions[key]?.(user, world.now())
    if (reason) throw new Refusal(403, reason)
  }
  Object.assign(user, Object.fromEntries(changes))
  if (request.open_rob_chat === OFF) world.stopMatching(user)
}
