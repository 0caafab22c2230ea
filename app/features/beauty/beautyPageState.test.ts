import { expect, test, vi } from 'vitest'
import { appState } from '@/services/main/appState'
import { BeautyPageState } from './beautyPageState'

const camera = vi.hoisted(() => ({ process: vi.fn(), open: vi.fn(), close: vi.fn() }))
vi.mock('@/platform/rtc/capture', () => ({
  Capture: function Capture() {
    return camera
  },
}))
vi.mock('@/services/call/callManager', () => ({ CallManager: { call: null } }))
vi.mock('@/services/permissionManager', () => ({ PermissionManager: { request: async () => {} } }))

test('the camera is closed while the app is hidden', async () => {
  new BeautyPageState().start()
  await vi.waitFor(() => expect(camera.open).toHaveBeenCalledOnce())
  appState.isVisible = false
  expect(camera.close).toHaveBeenCalledOnce()
  appState.isVisible = true
  await vi.waitFor(() => expect(camera.open).toHaveBeenCalledTimes(2))
})
