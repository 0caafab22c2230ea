import type { UserAccountOther } from '@contract/records/user'
import { expect, test } from 'vitest'
import { Global } from '@/core/global'
import { WallPriceModel } from '../../chat/peerModels'
import { priceText } from './prices'

test.each([
  ['the price is shown before the account has loaded', null, '30金豆/分钟'],
  ['the price is shown if the user has no free call left', 0, '30金豆/分钟'],
  ['a free trial is shown if the user has a free call left', 1, '免费体验'],
])('%s', (_, calls, text) => {
  const purse = calls === null ? null : ({ free_appo_call_num: calls } as UserAccountOther)
  Global.profile.userAccountOther = purse
  WallPriceModel.set(7, 30)
  expect(priceText(7)).toBe(text)
})
