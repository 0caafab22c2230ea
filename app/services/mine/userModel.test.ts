import { OFF, ON } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { wire } from '@contract/endpoint'
import { expect, test, vi } from 'vitest'
import { Net } from '../net'
import { UserModel } from './userModel'

test('a change of the user is not undone by a reply that was requested before it', async () => {
  UserModel.userInfo = { open_cge: ON } as UserInfo
  const older = async () => {
    UserModel.change({ open_cge: OFF })
    return { open_cge: ON }
  }
  wire.send = vi.fn().mockImplementationOnce(older).mockResolvedValueOnce({ open_cge: OFF, fans: 5 })
  await Net.getUserInfo()
  expect(UserModel.userInfo).toEqual({ open_cge: OFF, fans: 5 })
})
