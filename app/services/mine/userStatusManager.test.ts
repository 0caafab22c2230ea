import { reaction } from 'mobx'
import type { UserAccountOther } from '@contract/records/user'
import { expect, test, vi } from 'vitest'
import { formatDateTime } from '@/core/time'
import { UserModel } from './userModel'
import { UserStatusManager } from './userStatusManager'

const SECOND = 1000

const account = vi.hoisted(() => ({ vp_expire: '', recv_video: 0 }))
vi.mock('../net', () => ({
  Net: new Proxy({}, { get: (_, name) => async () => (name === 'userAccountOther' ? { ...account } : {}) }),
}))

test('the app notices that a membership ends, even if the app has just started', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  account.vp_expire = formatDateTime(new Date(Date.now() + 10 * SECOND))
  UserStatusManager.heartbeat()
  UserModel.userAccountOther = { ...account } as UserAccountOther
  const changed = vi.fn()
  reaction(() => UserModel.isVP(), changed)
  await vi.advanceTimersByTimeAsync(5 * SECOND)
  expect(changed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(20 * SECOND)
  expect(changed).toHaveBeenCalledOnce()
  UserStatusManager.stopHeartBeat()
})

test('when the balance has changed, the counters are fetched again, too', async () => {
  vi.useFakeTimers()
  const look = async () => {
    UserStatusManager.getOtherAccountInfo()
    await vi.advanceTimersByTimeAsync(0)
    return UserModel.userAccountOther?.recv_video
  }
  expect(await look()).toBe(0)
  account.recv_video = 1
  UserStatusManager.resetAccountInfo()
  expect(await look()).toBe(1)
})
