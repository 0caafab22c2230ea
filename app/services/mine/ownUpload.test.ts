import { beforeEach, expect, test, vi } from 'vitest'
import { Declined, ServerRefusal, TransportFailure } from '@/core/net/failures'
import { OwnUpload } from './ownUpload'

const storage = vi.hoisted(() => ({ upload: vi.fn() }))
const toasts = vi.hoisted(() => [] as string[])
/** The address that is kept on the device for the next window. */
const device = vi.hoisted(() => ({ address: null as string | null }))
vi.mock('@/core/keptFile', () => ({
  KeptFile: {
    make: () => ({
      async set({ address }: typeof device) {
        await Promise.resolve()
        device.address = address
      },
    }),
    left: async () => [],
  },
}))
vi.mock('../media/upload', () => storage)
vi.mock('@/navigation/toast', () => ({ Toast: { show: (text: string) => toasts.push(text) } }))

const lost = new TransportFailure('no answer')
const add = vi.fn()
const has = vi.fn()
let upload: OwnUpload

beforeEach(() => {
  toasts.length = 0
  for (const mock of [storage.upload, add, has]) mock.mockReset()
  storage.upload.mockResolvedValue('/a.jpg')
  upload = new OwnUpload(new Blob(['a']), 8, { kind: 'VOICE', scene: 'USER_VOICE', add, has })
})

test('if the reply gets lost, the app asks for the result, and a retry does not store the file again', async () => {
  add.mockRejectedValue(lost)
  has.mockResolvedValueOnce(true)
  expect(await upload.run()).toBe(true)
  has.mockResolvedValueOnce(false)
  expect(await upload.run()).toBe(false)
  expect([upload.hasFailed, toasts]).toEqual([true, ['上传失败']])
  add.mockResolvedValue(undefined)
  expect(await upload.run()).toBe(true)
  expect(storage.upload).toHaveBeenCalledTimes(1)
  expect(add).toHaveBeenLastCalledWith('/a.jpg', 8)
})

test.each([
  ['the storage does not answer', lost, ['上传失败'], false],
  ['the file cannot be used', new Declined(), [], true],
  ['the server refuses the file', new ServerRefusal(403, '满了'), [], false],
])('if %s, the upload fails and can be tried again', async (_, error, told, isUnusable) => {
  storage.upload.mockRejectedValueOnce(error)
  expect(await upload.run()).toBe(false)
  expect([upload.hasFailed, upload.isRunning, toasts, upload.isUnusable]).toEqual([
    true,
    false,
    told,
    isUnusable,
  ])
  expect(await upload.run()).toBe(true)
})

test('a cancelled upload is not added to the profile, and isBeingNamed says when it is too late', async () => {
  let running = upload.run()
  upload.drop()
  expect([await running, add.mock.calls.length]).toEqual([false, 0])

  const states: boolean[] = []
  const next = new OwnUpload(new Blob(['b']), 0, { kind: 'PIC', scene: 'USER_PIC', add, has })
  add.mockImplementation(async () => states.push(next.isBeingNamed))
  running = next.run()
  states.push(next.isBeingNamed)
  await running
  expect([...states, next.isBeingNamed]).toEqual([false, true, false])
})

test('the device keeps the address of a stored file before the server is told to add it', async () => {
  const place = { place: 'album', kind: 'PIC', scene: 'USER_PIC', add, has } as const
  add.mockImplementation(async () => expect(device.address).toBe('/a.jpg'))
  expect(await new OwnUpload(new Blob(['c']), 0, place).run()).toBe(true)
})
