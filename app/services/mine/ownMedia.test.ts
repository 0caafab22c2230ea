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

/** What the device keeps of unfinished uploads. */
const device = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/platform/windowLock', () => ({ lockForWindow: async () => true }))
vi.mock('@/platform/keptFiles', () => ({
  keptFiles: {
    keys: async () => [...device.keys()],
    set: async (key: string, record: unknown) => device.set(key, record),
    delete: async (key: string) => device.delete(key),
  },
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

test('a new avatar is not replaced later by an older one that another window could not send', async () => {
  Global.profile.id = 5
  for (const key of ['avatar/5/1', 'album/5/1']) device.set(key, 'a file of another window')
  void newAvatar.replace(new Blob(['me']))
  await expect.poll(() => [...device.keys()]).toEqual(['album/5/1'])
})
