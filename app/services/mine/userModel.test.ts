import type { UserInfo } from '@contract/records/user'
import { wire } from '@contract/endpoint'
import { expect, test, vi } from 'vitest'
import { Net } from '../net'
import { UserModel } from './userModel'

test('an answer that is older than a change of the user does not undo it', async () => {
  UserModel.userInfo = { open_cge: 1 } as UserInfo
  const older = async () => {
    UserModel.change({ open_cge: 2 })
    return { open_cge: 1 }
  }
  wire.send = vi.fn().mockImplementationOnce(older).mockResolvedValueOnce({ open_cge: 2, fans: 5 })
  await Net.getUserInfo()
  expect(UserModel.userInfo).toEqual({ open_cge: 2, fans: 5 })
})
