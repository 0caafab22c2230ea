/*
 * Checks that `callPeer` waits for the card and passes its prices on to `startCall`.
 */
import { expect, test, vi } from 'vitest'
import type { ChatRoom } from '@/services/chat/chatRoom'
import { startCall } from '@/services/call/startCall'
import { callPeer } from './callPeer'

// Vitest hoists this above the imports, so `callPeer` gets the mock.
vi.mock('@/services/call/startCall', () => ({ startCall: vi.fn() }))

test('a user who calls before the info card of the peer has loaded still sees the prices', async () => {
  const getCard = async () => ({ avatar: 'a', vidp: 30, voip: 20 })
  // With `card` null, the prices can only come from `getCard`.
  await callPeer({ userId: 5, peer: { groupFlg: 1 }, card: null, getCard } as unknown as ChatRoom)
  expect(startCall).toHaveBeenCalledWith(expect.objectContaining({ vidp: 30, voip: 20 }), undefined)
})
