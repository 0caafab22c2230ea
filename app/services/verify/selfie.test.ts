import { expect, test, vi } from 'vitest'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { selfies } from './selfie'

const realPersonIdentify = vi.hoisted(() => vi.fn())
vi.mock('@/core/keptFile', () => ({
  KeptFile: { make: () => ({ set: async () => {}, delete() {} }), left: async () => [] },
}))
vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))
vi.mock('../media/upload', () => ({ upload: async () => '/me.jpg' }))
vi.mock('../net', () => ({
  Net: { realPersonIdentify, getUserIdentify: async () => ({ real_person: { resource: null } }) },
}))

test.each([
  ['has not arrived is kept', new TransportFailure('no answer'), 1],
  ['the server refuses is dropped', new ServerRefusal(403, '您已通过真人认证'), 0],
])('a selfie that %s', async (_, failure, kept) => {
  realPersonIdentify.mockRejectedValueOnce(failure)
  await selfies.add(new Blob(['me']))
  expect(selfies.list).toHaveLength(kept)
  selfies.list.forEach(selfies.drop)
})
