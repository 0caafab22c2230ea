import { MediaCategory, REFUSED } from '@contract/codes'
import { beforeEach, expect, test, vi } from 'vitest'
import type { UserIdentify } from '@contract/records/media'
import { TransportFailure } from '@/core/net/failures'
import { AuthenticationData } from './authenticationData'
import { OwnVideo } from './ownVideo'

const mocks = vi.hoisted(() => ({
  pickFiles: vi.fn(),
  readVideo: vi.fn(),
  upload: vi.fn(),
  addUserVideo: vi.fn(),
  getUserIdentify: vi.fn(),
}))
const toasts = vi.hoisted(() => [] as string[])
vi.mock('@/platform/filePicker', () => mocks)
vi.mock('@/platform/videos', () => mocks)
vi.mock('../media/upload', () => mocks)
vi.mock('../net', () => ({ Net: mocks }))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => toasts.push(text) } }))

const checks = { cover_video: { status: 0, resource: null } } as unknown as UserIdentify
let video: OwnVideo

beforeEach(() => {
  toasts.length = 0
  mocks.pickFiles.mockResolvedValue([new File(['video'], 'me.mp4')])
  mocks.getUserIdentify.mockResolvedValue(checks)
  mocks.upload.mockImplementation(async (_: Blob, kind: string) => `/${kind}`)
  AuthenticationData.take(checks)
  video = new OwnVideo('cover_video', MediaCategory.COVER_VIDEO)
})

test.each([
  [15.9, []],
  [16, ['视频时长不能超过15s哦~']],
  [null, ['无法识别该视频,请换一个']],
])('if the user chooses a video of %s seconds, the app says: %j', async (seconds, told) => {
  if (seconds === null) mocks.readVideo.mockRejectedValueOnce(new Error('no video'))
  else mocks.readVideo.mockResolvedValueOnce({ seconds, ratio: 0.5625, cover: new Blob() })
  await video.pick()
  expect(toasts).toEqual(told)
  expect(video.picked === null).toBe(told.length > 0)
})

test('if a video could not be submitted, the next try does not upload it again', async () => {
  await video.submit()
  mocks.readVideo.mockResolvedValueOnce({ seconds: 4, ratio: 0.5625, cover: new Blob() })
  await video.pick()
  mocks.addUserVideo.mockRejectedValueOnce(new TransportFailure('no answer'))
  await video.submit()
  expect([video.upload?.hasFailed, toasts]).toEqual([true, ['请选择视频文件~', '上传失败']])
  // The review ends before the reply arrives.
  mocks.getUserIdentify.mockResolvedValue({ cover_video: { status: REFUSED } })
  await video.submit()
  expect(mocks.upload).toHaveBeenCalledTimes(2)
  const request = { link: '/VIDEO', category: MediaCategory.COVER_VIDEO, cover_link: '/PIC', size: '0.56' }
  expect(mocks.addUserVideo).toHaveBeenLastCalledWith(request)
  expect([video.picked, (await AuthenticationData.get()).cover_video.status]).toEqual([null, REFUSED])
})
