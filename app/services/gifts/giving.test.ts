import type { GiftItem } from '@contract/records/gifts'
import { beforeEach, expect, test, vi } from 'vitest'
import { Declined, ServerRefusal, TransportFailure, Unknowable } from '@/core/net/failures'
import { giveGift } from './giving'

const server = vi.hoisted(() => ({ giftGive: vi.fn(), sendGift: vi.fn(), readBalances: vi.fn() }))
vi.mock('../net', () => ({ Net: server }))
vi.mock('../im/tim', () => ({ TIM: server }))
vi.mock('./giftManager', () => ({ GiftManager: {} }))
vi.mock('../wallet/awards', () => ({ ...server, withAccount: (send: () => unknown) => send() }))
vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))

const rose = (toUserId = 7) =>
  giveGift({ gift: { id: 1 } as GiftItem, num: 1, toUserId, way: 'CHATDIALOG', isOwned: false })
const reply = (id: number) => ({ message: { id } })
const noAnswer = new TransportFailure('no answer')
/**
 * Loses the reply to the next gift. `answers` are what the server says when it is asked about that gift, one after the
 * other.
 */
function lose(...answers: (object | null)[]) {
  const settle = vi.fn()
  for (const answer of answers)
    if (answer instanceof Error) settle.mockRejectedValueOnce(answer)
    else settle.mockResolvedValueOnce(answer)
  server.giftGive.mockRejectedValueOnce(new TransportFailure('lost', settle))
}
const delivered = () => server.sendGift.mock.calls.map(([{ id }]) => id)

beforeEach(() => {
  for (const mock of Object.values(server)) mock.mockReset()
  server.giftGive.mockResolvedValue(reply(99))
})

test('if the reply to a gift gets lost, the app asks for it and shows the gift in the chat', async () => {
  lose(reply(5))
  await rose()
  expect([delivered(), server.readBalances.mock.calls.length]).toEqual([[5], 1])
})

test.each([
  ['it was given, so the same gift is not paid again', reply(5), 7, [5]],
  ['it was given, and a gift for another person is given, too', reply(5), 8, [5, 99]],
  ['it was not given, so the new gift is', null, 7, [99]],
])('the next tap first asks about a gift without an answer: %s', async (_, answer, toUserId, expected) => {
  lose(noAnswer, answer)
  await expect(rose()).rejects.toBe(noAnswer)
  await rose(toUserId)
  expect(delivered()).toEqual(expected)
})

test.each([
  ['was refused', new ServerRefusal(403, '不行'), ServerRefusal, 0],
  ['is not known to the server any more', new Unknowable(), Declined, 1],
])('if a gift without an answer %s, only the second tap gives one', async (_, answer, failure, reads) => {
  lose(noAnswer, answer)
  await expect(rose()).rejects.toBe(noAnswer)
  await expect(rose()).rejects.toBeInstanceOf(failure)
  expect([delivered(), server.readBalances.mock.calls.length]).toEqual([[], reads])
  await rose()
  expect(delivered()).toEqual([99])
})
