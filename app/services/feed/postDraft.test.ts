/*
 * Runs the real draft store through choosing, locating, publishing, failing and reloading, while
 * the device, upload, location and server modules are replaced by mocks. A test feeds files in
 * through `pickFiles`, lets `release` carry them through `upload` to `dynamicRelease`, and then
 * compares the recorded calls and toasts. `PostDraft` and the mocks are shared by the tests, so
 * `beforeEach` has to restore them. Promises that a test settles by hand fix the order in which
 * reading, uploading and publishing overlap.
 */
import { PostKind } from '@contract/codes'
import { beforeEach, expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { Declined, TransportFailure } from '@/core/net/failures'
import { wait } from '@/core/wait'
import { PostDraft } from './postDraft'

/**
 * Vitest moves `vi.mock` above the imports, so what the factories use must be created by
 * `vi.hoisted`.
 */
const device = vi.hoisted(() => ({ pickFiles: vi.fn(), readVideo: vi.fn() }))
const storage = vi.hoisted(() => ({ prepareFile: vi.fn(), upload: vi.fn(), notePrepared: vi.fn() }))
const server = vi.hoisted(() => ({ dynamicRelease: vi.fn(), dynamicList: vi.fn() }))
const toasts = vi.hoisted(() => [] as string[])
vi.mock('@/platform/preferences', () => ({ preferences: { keys: () => [], set() {}, remove() {} } }))
/**
 * Plays the device's storage. It belongs to the test module, so it keeps its entries when
 * `vi.resetModules` discards the store.
 */
const kept = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/platform/keptFiles', () => ({
  keptFiles: {
    get: async (key: string) => kept.get(key),
    set: async (...entry: [string, object]) => kept.set(...entry),
  },
}))
vi.mock('@/platform/filePicker', () => device)
vi.mock('@/platform/videos', () => device)
vi.mock('../media/upload', () => storage)
vi.mock('../net', () => ({ Net: server }))
const places = vi.hoisted(() => ({
  startLocation: vi.fn(),
  city: '上海',
  getCurLongitude: '121.5',
  getCurLatitude: '31.2',
}))
vi.mock('../locationManager', () => ({ LocationManager: places }))
vi.mock('../mine/userStatusManager', () => ({
  UserStatusManager: { statisticInfoReset: (send: () => unknown) => send(), refreshStatisticInfo() {} },
}))
// Failures stay silent here, so `toasts` holds only what is passed to `Toast.show` directly.
vi.mock('../tellFailure', () => ({ tellFailure() {} }))
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => toasts.push(text) } }))

/**
 * The content is the name, which the mocked `upload` puts into the address: `file('film')` sent as
 * `VIDEO` becomes `/VIDEO/film`.
 */
const file = (name = '') => new Blob([name])

beforeEach(() => {
  vi.useRealTimers()
  Global.profile.id = 1
  // This also starts a new round, so a file or place still pending from the previous test cannot
  // enter the next draft.
  PostDraft.clear()
  toasts.length = 0
  for (const mock of [...Object.values(device), ...Object.values(storage), server.dynamicRelease])
    mock.mockReset()
  storage.prepareFile.mockImplementation(async (file: Blob) => file)
  storage.upload.mockImplementation(async (file: Blob, kind: string) => `/${kind}/${await file.text()}`)
  server.dynamicRelease.mockResolvedValue({})
  server.dynamicList.mockResolvedValue({ list: [] })
})

// The limits count whole seconds at the top: 15.9 passes, 16 does not. The text for 4.9 is the one
// `release` shows, whereas the text for 16 has to appear while the video is being chosen.
test.each([
  [4.9, '视频时长需要在5~15秒之间哦~'],
  [5, '发布成功'],
  [15.9, '发布成功'],
  [16, '视频时长不能超过15s哦~'],
])('if the user posts a video of %s seconds, the app says: %s', async (seconds, toast) => {
  device.pickFiles.mockResolvedValue([file('film')])
  device.readVideo.mockResolvedValue({ seconds, ratio: 720 / 1280, cover: file('cover') })
  PostDraft.write('海')
  await PostDraft.loadVideo()
  // Without a video, `release` would add a second toast about missing media.
  if (PostDraft.video) await PostDraft.release()
  expect(toasts).toEqual([toast])
  const sent = server.dynamicRelease.mock.calls.map(([{ type, resource }]) => [type, ...resource])
  // 720 / 1280 is 0.5625, sent as the text `0.56` after the two addresses.
  expect(sent).toEqual(toast === '发布成功' ? [[PostKind.VIDEO, '/VIDEO/film', '/PIC/cover', '0.56']] : [])
})

test('a post takes at most three of the chosen pictures, and leaves out unreadable ones', async () => {
  storage.prepareFile.mockImplementation(async (picked: Blob) => {
    if ((await picked.text()) === 'b') throw new Declined()
    return picked
  })
  device.pickFiles.mockResolvedValue(['a', 'b', 'c', 'd'].map(file))
  PostDraft.write('云')
  await PostDraft.loadPic()
  // The room is 3, so `d` is cut off before anything is read. Then `b` fails, and `d` does not
  // move up into its place: 2 remain.
  expect([PostDraft.pictures.length, toasts.pop()]).toEqual([2, '一次只能发3张图片哦~'])
  await PostDraft.release()
  expect(server.dynamicRelease.mock.lastCall![0]).toMatchObject({
    type: PostKind.PICTURES,
    resource: ['/PIC/a', '/PIC/c'],
  })
})

test('a post waits until its pictures are read and its place is found, but not for a file chooser', async () => {
  let goOn = () => {}
  const reading = new Promise<void>((resolve) => (goOn = resolve))
  // The second chooser never answers. Its `loadPic` stays in `#pick` and never joins `#adding`, so
  // `release` can finish.
  device.pickFiles.mockResolvedValueOnce([file('a')]).mockReturnValue(new Promise(() => {}))
  storage.prepareFile.mockImplementation((picture: Blob) => reading.then(() => picture))
  places.startLocation.mockImplementation(() => reading.then(() => true))
  PostDraft.write('云')
  void PostDraft.loadPic()
  void PostDraft.loadPic()
  void PostDraft.locate()
  // Lets the first `loadPic` get past the chooser. If `release` came earlier, it would find no
  // picture to wait for and refuse the post.
  await wait()
  const released = PostDraft.release()
  await wait()
  goOn()
  expect(await released).toBe(true)
  expect(server.dynamicRelease.mock.calls).toMatchObject([[{ resource: ['/PIC/a'], location: '上海' }]])
})

test('a post is published without its place if that is not found within ten seconds', async () => {
  vi.useFakeTimers()
  let giveUp = () => {}
  places.startLocation.mockReturnValue(new Promise<boolean>((resolve) => (giveUp = () => resolve(false))))
  device.pickFiles.mockResolvedValue([file('a')])
  PostDraft.write('云')
  await PostDraft.loadPic()
  const located = PostDraft.locate()
  const released = PostDraft.release()
  await vi.advanceTimersByTimeAsync(9_900)
  expect(server.dynamicRelease).not.toHaveBeenCalled()
  // 9,900 + 200 ms crosses the limit of 10,000 ms.
  await vi.advanceTimersByTimeAsync(200)
  expect(await released).toBe(true)
  expect(server.dynamicRelease.mock.calls).toMatchObject([[{ location: '' }]])
  expect(PostDraft.isLocating, 'the next post does not look for a place').toBe(false)
  // The late answer belongs to an old round, so `locate` ends without touching the new draft.
  giveUp()
  await located
})

test('a post is not published if the draft is cleared while its picture is uploaded', async () => {
  let store = () => {}
  storage.upload.mockReturnValue(new Promise((resolve) => (store = () => resolve('/PIC/a'))))
  device.pickFiles.mockResolvedValue([file('a')])
  PostDraft.write('云')
  await PostDraft.loadPic()
  const released = PostDraft.release()
  await wait()
  // Changes the round during the upload, which `#send` notices just before it would call
  // `dynamicRelease`.
  PostDraft.clear()
  store()
  expect(await released).toBe(false)
  expect(server.dynamicRelease).not.toHaveBeenCalled()
})

test('after a failure, the draft stays, and its stored files are not uploaded again', async () => {
  device.pickFiles.mockResolvedValue([file('a')])
  PostDraft.write('云')
  expect(await PostDraft.release(), 'there is no picture or video').toBe(false)
  await PostDraft.loadPic()
  server.dynamicRelease.mockRejectedValue(new TransportFailure())
  expect(await PostDraft.release()).toBe(false)
  expect([PostDraft.text, PostDraft.pictures.length]).toEqual(['云', 1])
  server.dynamicRelease.mockReset().mockResolvedValue({})
  // The second call meets `isReleasing` and returns false at once, so one post goes out.
  expect(await Promise.all([PostDraft.release(), PostDraft.release()])).toEqual([true, false])
  expect(server.dynamicRelease).toHaveBeenCalledTimes(1)
  expect([PostDraft.text, PostDraft.pictures.length, storage.upload.mock.calls.length]).toEqual(['', 0, 1])
})

test('if the reply gets lost, the app finds out whether the post was published', async () => {
  device.pickFiles.mockResolvedValue([file('a')])
  server.dynamicRelease.mockRejectedValue(new TransportFailure())
  PostDraft.write('云')
  await PostDraft.loadPic()
  // The reply is lost both times. Only the address decides: `/PIC/b` is another post, so the draft
  // stays for the second attempt, and `/PIC/a` proves that this one was published.
  for (const resource of ['/PIC/b', '/PIC/a']) {
    server.dynamicList.mockResolvedValue({ list: [{ resource: [{ resource }] }] })
    expect(await PostDraft.release()).toBe(resource === '/PIC/a')
  }
  expect([PostDraft.text, toasts]).toEqual(['', ['发布成功']])
})

test('after a reload, a post that was not confirmed still has its stored files', async () => {
  device.pickFiles.mockResolvedValue([file('a')])
  PostDraft.write('云')
  await PostDraft.loadPic()
  server.dynamicRelease.mockRejectedValue(new TransportFailure())
  await PostDraft.release()

  // The next imports create new modules, as a reload does. The new `Global` needs the same profile
  // id, because the key of the kept post contains it.
  vi.resetModules()
  ;(await import('@/core/global')).Global.profile.id = 1
  const { PostDraft: next } = await import('./postDraft')
  await next.open({ id: 3, title: '天空', hot: 1, content: null, create_time: null, pic: null })
  expect(next.pictures.map(({ address }) => address)).toEqual(['/PIC/a'])
  next.clear()
  // Reads the storage again, which shows that `clear` has emptied the saved post too.
  await next.open(null)
  expect(next.pictures).toEqual([])
})
