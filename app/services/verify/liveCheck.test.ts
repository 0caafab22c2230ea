import { expect, test, vi } from 'vitest'
import { startFaceVerify } from './liveCheck'

const page = vi.hoisted(() => ({ topName: 'REAL_NAME_AUTHENTICATION' }))
const pickForLiveCheck = vi.hoisted(() => vi.fn(async () => {}))
vi.mock('@/navigation/navigator', () => ({ Navigator: page }))
vi.mock('../media/cameraPickerUtils', () => ({ CameraPickerUtils: { pickForLiveCheck } }))
vi.mock('@/platform/liveCheck', () => ({ liveCheckNumber: async () => 'number' }))

test('the camera does not open if the user leaves the page while the live check starts', async () => {
  const started = startFaceVerify()
  page.topName = 'ROOT'
  expect(await started).toBeNull()
  expect(pickForLiveCheck).not.toHaveBeenCalled()
})
