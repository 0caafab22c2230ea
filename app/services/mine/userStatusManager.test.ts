import { reaction } from 'mobx'
import type { UserAccountOther } from '@contract/records/user'
import { expect, test, vi } from 'vitest'
import { formatDateTime } from '@/core/time'
import { UserModel } from './userModel'
import { UserStatusManager } from './userStatusManager'

const MINUTE = 60_000

const account = vi.hoisted(() => ({ vp_expire: '' }))
vi.mock('../net', () => ({
  Net: new Proxy({}, { get: (_, name) => async () => (name === 'userAccountOther' ? { ...account } : {}) }),
}))

test('whatever depends on a membership hears of its end', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  account.vp_expire = formatDateTime(new Date(Date.now() + 2 * MINUTE))
  UserModel.userAccountOther = { ...account } as UserAccountOther
  const changed = vi.fn()
  reaction(() => UserModel.isVP(), changed)
  UserStatusManager.heartbeat()
  await vi.advanceTimersByTimeAsync(MINUTE)
  expect(changed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2 * MINUTE)
  expect(changed).toHaveBeenCalledOnce()
  UserStatusManager.stopHeartBeat()
})
