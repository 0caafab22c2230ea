import { expect, test, vi } from 'vitest'
import { Declined } from '@/core/net/failures'
import { CameraPickerUtils } from './cameraPickerUtils'

const photo = new Blob(['me'])
vi.mock('../permissionManager', () => ({ PermissionManager: { request: async () => {} } }))
vi.mock('@/navigation/navigator', () => ({
  Navigator: {
    topName: '',
    async push(name: string) {
      this.topName = name
      return photo
    },
  },
}))

test('two taps at the same time open one camera', async () => {
  const [first, second] = [
    CameraPickerUtils.pickForRealPersonAuth(),
    CameraPickerUtils.pickForRealPersonAuth(),
  ]
  await expect(second).rejects.toThrow(Declined)
  expect(await first).toBe(photo)
})
