import { beforeEach, expect, test, vi } from 'vitest'
import { Toast } from '@/navigation/toast'
import { CameraState } from './cameraState'

const device = vi.hoisted(() => ({ open: vi.fn(), closed: vi.fn(), video: new Blob(['video']) }))
vi.mock('@/platform/camera', () => ({
  openCamera: device.open,
  closeCamera: device.closed,
  startVideo: () => async () => device.video,
}))

const stream = {} as MediaStream
const pass = (time: number) => vi.advanceTimersByTimeAsync(time)

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('document', new EventTarget())
  vi.stubGlobal('addEventListener', vi.fn())
  vi.stubGlobal('window', globalThis)
  device.open.mockResolvedValue(stream)
  device.closed.mockClear()
})

test('a video below one second is not kept, and a recording stops by itself at its full length', async () => {
  const camera = new CameraState(15)
  void camera.open()
  await pass(0)
  void camera.tap()
  await pass(900)
  await camera.tap()
  expect([camera.taken, Toast.current?.text]).toEqual([null, '录制时间太短'])
  void camera.tap()
  await pass(14_900)
  expect(camera.isRecording).toBe(true)
  await pass(200)
  expect([camera.isRecording, camera.taken]).toEqual([false, device.video])
  camera.again()
  expect(camera.taken).toBeNull()
})

test('if the camera is disconnected, the recording ends and is kept, and the devices are closed', async () => {
  const camera = new CameraState(15)
  void camera.open()
  await pass(0)
  void camera.tap()
  await pass(5000)
  device.open.mock.lastCall![0].onLost()
  await pass(0)
  expect([camera.hasFailed, camera.isRecording, camera.taken]).toEqual([true, false, device.video])
  expect(device.closed).toHaveBeenLastCalledWith(stream)
  camera.again()
  expect(camera.hasFailed).toBe(true)
  void camera.open()
  await pass(0)
  expect([camera.hasFailed, camera.stream]).toEqual([false, stream])
})

test('if the page closes before the camera is ready, the camera is closed', async () => {
  let ready: (stream: MediaStream) => void = () => {}
  device.open.mockReturnValue(new Promise((resolve) => (ready = resolve)))
  const camera = new CameraState(15)
  void camera.open()
  camera.dispose()
  ready(stream)
  await pass(0)
  expect(camera.stream).toBeNull()
  expect(device.closed).toHaveBeenLastCalledWith(stream)
})

test('a covered page closes the camera, keeps the recording, and opens only one camera when it is back', async () => {
  const camera = new CameraState(15)
  void camera.open()
  await pass(0)
  void camera.tap()
  await pass(5000)
  camera.rest()
  await pass(0)
  expect([camera.stream, camera.taken]).toEqual([null, device.video])
  expect(device.closed).toHaveBeenLastCalledWith(stream)

  const late = {} as MediaStream
  device.open.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 100, late)))
  void camera.open()
  camera.rest()
  void camera.open()
  await pass(100)
  expect(device.closed.mock.lastCall![0]).toBe(late)
  expect(camera.stream).toBe(stream)
})
