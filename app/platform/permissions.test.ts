import { expect, test, vi } from 'vitest'
import { permissions } from './permissions'

test.each([
  ['still reports that it would ask', async () => ({ state: 'prompt' })],
  [
    'cannot report permissions',
    async () => {
      throw new TypeError('microphone')
    },
  ],
])('a granted permission counts until the user refuses it, even if the browser %s', async (_, query) => {
  const getUserMedia = vi.fn(async () => ({ getTracks: () => [] }))
  vi.stubGlobal('navigator', { permissions: { query }, mediaDevices: { getUserMedia } })
  const ask = async () => [await permissions.request('microphone'), await permissions.status('microphone')]
  expect(await permissions.status('microphone')).toBe('denied')
  expect(await ask()).toEqual(['granted', 'granted'])
  getUserMedia.mockRejectedValue(new DOMException('no', 'NotAllowedError'))
  expect(await ask()).toEqual(['denied', 'denied'])
})
