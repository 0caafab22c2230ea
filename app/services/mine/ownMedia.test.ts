import { REFUSED } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { newAvatar, newPictures } from './ownMedia'
import { SayHelloImageData } from './sayHelloData'
import { UserModel } from './userModel'
import { UserProfileData } from './userProfileData'

const own = { original_avatar: '/old.jpg' } as UserInfo
const refused = [{ id: 7, status: REFUSED }]

vi.mock('@/core/keptFile', () => ({
  KeptFile: { make: () => ({ set: async () => {}, delete() {} }), left: async () => [] },
}))
vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))
vi.mock('../media/upload', () => ({ upload: async () => '/new.jpg' }))
vi.mock('../net', () => ({
  Net: {
    setAvatar: async () => {},
    getUserInfo: async () => (UserModel.userInfo = { ...own }),
    addUserPic: async () => ({ id: 7 }),
    getUserMedia: async () => ({ picture: refused, voice: [], home_video: [], cover_video: [] }),
    createSayHello: async () => ({ id: 7 }),
    sayHelloList: async () => ({ list: refused }),
    getUserIdentify: async () => ({}),
  },
}))

test('what is refused before the reply to its upload arrives does not stay under review', async () => {
  Global.profile.userInfo = { ...own }
  await newAvatar.add(new Blob(['me']))
  await expect.poll(() => UserModel.userInfo?.original_avatar).toBe('/old.jpg')
  await UserProfileData.media.ask()
  await newPictures.add(new Blob(['me']))
  expect((await UserProfileData.media.get()).picture).toEqual(refused)
  await SayHelloImageData.items.ask()
  await SayHelloImageData.create({ resource: '/new.jpg' })
  expect(await SayHelloImageData.items.get()).toEqual(refused)
})
