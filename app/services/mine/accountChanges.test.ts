import type { UserInfo } from '@contract/records/user'
import { expect, test } from 'vitest'
import { Global } from '@/core/global'
import { AccountChanges } from './accountChanges'

test.each([
  ['3', 3],
  [4, 4],
  ['', 2],
  ['x', 2],
])('the server changes a number of the own profile to %j: it is %i', (value, expected) => {
  Global.profile.userInfo = { bubble: 2 } as UserInfo
  AccountChanges.emitChangeInfo({ type: 1, data: { bubble: value } })
  expect(Global.profile.userInfo.bubble).toBe(expected)
})
