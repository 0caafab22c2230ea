import type { IMChatDialogInfo } from '@contract/records/im'
import { expect, test, vi } from 'vitest'
import { ChatDialogInfoModel } from './chatDialogInfoModel'

const NOW = 1_800_000_000_000

test('a reward for an answer is removed only when its time is over', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: NOW })
  const info = (id: number, seconds: number | null) =>
    ({ id, intimacy: 0, online: 0, reply_award_expire_time: seconds }) as IMChatDialogInfo
  const second = NOW / 1000
  ChatDialogInfoModel.parseInfo([info(1, 0), info(2, null), info(3, second + 1), info(4, second + 30)])
  const before = [1, 2, 3, 4].map(ChatDialogInfoModel.getInfoByUserId)
  ChatDialogInfoModel.checkReplyAwardExpireTime(NOW + 2000)
  const after = [1, 2, 3, 4].map(ChatDialogInfoModel.getInfoByUserId)
  expect(after.map((one, index) => one === before[index])).toEqual([true, true, false, true])
  expect(after[2]?.reply_award_expire_time).toBe(0)

  ChatDialogInfoModel.parseInfo([info(5, second - 1)])
  expect(ChatDialogInfoModel.getInfoByUserId(5)?.reply_award_expire_time, 'over when it arrives').toBe(0)
})
