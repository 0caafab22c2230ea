import type { UserAccountOther } from '@contract/records/user'
import { expect, test } from 'vitest'
import { formatDateTime } from '@/core/time'
import { UserModel } from '../mine/userModel'
import { VPModel } from './vpModel'

const now = new Date(2026, 4, 1, 12).getTime()
const days = (count: number, seconds = 0) =>
  formatDateTime(new Date(now + count * 86_400_000 + seconds * 1000))

test.each([
  ['not quite 10 days left', days(10, -1), true, true],
  ['10 days left', days(10), true, false],
  ['30 days left', days(30), true, false],
  ['no time left', days(0), false, true],
  ['an end in the past', days(-1), false, true],
  ['no end, since the user never was a member', '', false, true],
  ['an unreadable end', 'soon', false, true],
])('a membership with %s (%j) is active: %j, for sale: %j', (_, vp_expire, isActive, isForSale) => {
  UserModel.userAccountOther = { vp_expire } as UserAccountOther
  expect([UserModel.isVP(now), VPModel.isForSale(now)]).toEqual([isActive, isForSale])
})

test('the price and perks of the membership are shown once the server has sent them', () => {
  expect([VPModel.priceLine, VPModel.perk(2, 'fr_chat')]).toEqual(['¥ ?元/月每天仅需0.0元', ''])
  const figures = { pri: 68, ios_pri: 0, fr_chat: 20, chat_sl: 8, vid_sl: 9, fr_cl: 3, vp_give: 0 }
  VPModel.config.take({ ...figures, expire_day: 30, replace: ['标识', '%s条免费,%s折', '%s次'] })
  expect(VPModel.priceLine).toBe('¥ 68元/月每天仅需2.3元')
  expect(VPModel.perk(2, 'fr_chat', 'chat_sl')).toBe('20条免费,8折')
  expect([VPModel.perk(1, 'fr_chat'), VPModel.perk(7, 'vid_sl')]).toEqual(['标识', ''])
  VPModel.config.change((config) => ({ ...config, expire_day: 0 }))
  expect(VPModel.priceLine).toContain('68.0')
})
