import { Changed } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { expect, test } from 'vitest'
import { Global } from '@/core/global'
import { AccountChanges } from './accountChanges'

test.each([
  ['3', 3],
  [4, 4],
  ['', 2],
  ['x', 2],
])('if the server changes the chat bubble from 2 to %j, the profile has %i', (value, expected) => {
  Global.profile.userInfo = { bubble: 2 } as UserInfo
  AccountChanges.emitChangeInfo({ type: Changed.PROFILE, data: { bubble: value } })
  expect(Global.profile.userInfo.bubble).toBe(expected)
})
