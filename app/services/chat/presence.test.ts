import { getChatDialogInfo } from '@contract/endpoints'
import type { IMChatDialogInfo } from '@contract/records/im'
import { beforeEach, expect, test, vi } from 'vitest'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { UserOnlineModel } from './peerModels'
import { Presence } from './presence'

vi.mock('@contract/endpoints', () => ({ getChatDialogInfo: vi.fn() }))

const HIDDEN = 3

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
})

test('a person who has a new name or has become VIP is shown so, and the records of all others stay the same', async () => {
  const people = [10, 11, 12]
  const records = (...looks: Partial<IMChatDialogInfo>[]) =>
    looks.map(
      (look, at) => ({ id: people[at], nickname: '小鹿', member_flg: 0, ...look }) as IMChatDialogInfo,
    )
  ChatDialogInfoModel.parseInfo(records({}, {}, {}))
  const before = people.map(ChatDialogInfoModel.getInfoByUserId)
  vi.mocked(getChatDialogInfo).mockResolvedValue(records({}, { member_flg: 1 }, { nickname: '小满' }))
  Presence.renew(people)
  await vi.advanceTimersByTimeAsync(3000)
  const after = people.map(ChatDialogInfoModel.getInfoByUserId)
  expect(after).toMatchObject(records({}, { member_flg: 1 }, { nickname: '小满' }))
  expect(after[0]).toBe(before[0])
})

test('one request asks which senders of new messages are online, unless they are already shown so', async () => {
  const ask = vi
    .mocked(getChatDialogInfo)
    .mockImplementation((async ({ to_user_ids }: { to_user_ids: string }) =>
      to_user_ids
        .split(',')
        .map((id) => ({ id: Number(id), online: Number(id) === HIDDEN ? 0 : 1 }))) as never)
  UserOnlineModel.set(1, 1)
  for (const writer of [1, 2, HIDDEN, 2]) Presence.heardFrom([writer])
  await vi.advanceTimersByTimeAsync(0)
  expect(ask.mock.calls).toEqual([[{ to_user_ids: '2,3' }]])
  expect([1, 2, HIDDEN].map((id) => UserOnlineModel.get(id))).toEqual([1, 1, 0])

  for (let lines = 0; lines < 1000; lines++) {
    Presence.heardFrom([HIDDEN])
    await vi.advanceTimersByTimeAsync(5)
  }
  expect(ask.mock.calls.length, 'one more request in five seconds of writing').toBe(2)
  await vi.advanceTimersByTimeAsync(10_000)
  Presence.heardFrom([4])
  await vi.advanceTimersByTimeAsync(0)
  expect(ask, 'after a pause').toHaveBeenLastCalledWith({ to_user_ids: '4' })
})
