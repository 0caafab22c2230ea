import { expect, test, vi } from 'vitest'
import { permissions } from './permissions'

test.each([
  ['goes on saying that it would ask', async () => ({ state: 'prompt' })],
  [
    'does not tell',
    async () => {
      throw new TypeError('microphone')
    },
  ],
])('what was allowed counts until it is refused, where the browser %s', async (_, query) => {
  const getUserMedia = vi.fn(async () => ({ getTracks: () => [] }))
  vi.stubGlobal('navigator', { permissions: { query }, mediaDevices: { getUserMedia } })
  const ask = async () => [await permissions.request('microphone'), await permissions.status('microphone')]
  expect(await permissions.status('microphone')).toBe('denied')
  expect(await ask()).toEqual(['granted', 'granted'])
  getUserMedia.mockRejectedValue(new DOMException('no', 'NotAllowedError'))
  expect(await ask()).toEqual(['denied', 'denied'])
})
