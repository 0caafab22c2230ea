import { PASSED, REVIEWING } from '@contract/codes'
import type { UserIdentify } from '@contract/records/media'
import { expect, test, vi } from 'vitest'
import { backFromOtherWindow } from '@/core/otherWindow'
import { AuthenticationData } from './authenticationData'

const checks = (status: number) => ({ real_name: { status } }) as UserIdentify
vi.mock('../net', () => ({ Net: { getUserIdentify: async () => checks(PASSED) } }))

test('a page shows a check that was decided while the user was in another window', async () => {
  AuthenticationData.take(checks(REVIEWING))
  backFromOtherWindow()
  await expect.poll(() => AuthenticationData.value).toEqual(checks(PASSED))
})
