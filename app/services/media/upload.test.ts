import { expect, test, vi } from 'vitest'
import { clearLoginInfo } from '@/core/account'
import { StaleReply } from '@/core/net/failures'
import { upload } from './upload'

const putFile = vi.hoisted(() => vi.fn())
vi.mock('@/platform/putFile', () => ({ putFile }))
vi.mock('../net', () => ({
  Net: { getUploadToken: async () => ({ prefix: '', credentials: { tmpSecretKey: 'key' } }) },
}))

test('a sign-out cancels an upload', async () => {
  putFile.mockImplementation((...[, , , , signal]: [string, object, Blob, unknown, AbortSignal]) => {
    clearLoginInfo()
    return Promise.resolve(!signal.aborted)
  })
  const voice = new Blob(['a'], { type: 'audio/webm' })
  await expect(upload(voice, 'VOICE', 'USER_VOICE')).rejects.toBeInstanceOf(StaleReply)
})
