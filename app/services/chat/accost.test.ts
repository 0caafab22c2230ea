import { FEMALE, MALE } from '@contract/codes'
import type { AccostDataRsp } from '@contract/records/chat'
import type { UserInfo } from '@contract/records/user'
import { beforeEach, expect, test, vi } from 'vitest'
import { refusedLater } from '../im/lateRefusals'
import { Global } from '@/core/global'
import { TransportFailure } from '@/core/net/failures'
import { Accost } from './accost'
import { UserAccostRecordModel } from './peerModels'

const server = vi.hoisted(() => ({ accost: vi.fn(), sendAccostMsg: vi.fn() }))
const push = vi.hoisted(() => vi.fn())
vi.mock('@/navigation/navigator', () => ({ Navigator: { push } }))
vi.mock('../im/tim', () => ({ TIM: server }))
vi.mock('../net', () => ({ Net: server }))
const readBalances = vi.hoisted(() => vi.fn())
vi.mock('../wallet/awards', () => ({ readBalances, withAccount: (send: () => unknown) => send() }))
vi.mock('../main/reportManager', () => ({ ReportManager: { reportAccostSuccess() {}, reportToChat() {} } }))
vi.mock('../mine/userStatusManager', () => ({ UserStatusManager: { resetAccountOtherInfo() {} } }))
vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))

const user = { userId: 7, avatar: '', nickname: '小雨', sex: FEMALE, groupFlg: 1 }
const tap = (isShown = true) => Accost.onTapAccost(user, 'RECOMMEND', () => isShown)
const reply = (is_exist: number) => ({ is_exist, account: null, message: {} }) as AccostDataRsp

beforeEach(() => {
  UserAccostRecordModel.set(7, 0)
  server.accost.mockReset().mockResolvedValue(reply(0))
  server.sendAccostMsg
    .mockReset()
    .mockResolvedValue({ data: JSON.stringify({ type: '', msg: '', data: { id: 5 } }) })
  push.mockReset()
})

test('a double tap greets a person once, even if the user has left the page meanwhile', async () => {
  await Promise.all([tap(false), tap(false)])
  expect(server.accost).toHaveBeenCalledTimes(1)
  expect(server.sendAccostMsg).toHaveBeenCalledTimes(1)
  expect(Accost.isGreeted(user)).toBe(true)
  expect(push).not.toHaveBeenCalled()
})

test('a greeting that was not delivered can be sent again', async () => {
  server.sendAccostMsg.mockResolvedValueOnce(null)
  await tap()
  expect(Accost.isGreeted(user)).toBe(false)
  await tap()
  expect(Accost.isGreeted(user)).toBe(true)
  refusedLater(5)
  expect(Accost.isGreeted(user), 'it was refused after it had seemed to be sent').toBe(false)
})

test('after a greeting whose reply got lost, the app asks what it has cost', async () => {
  server.accost.mockRejectedValueOnce(new TransportFailure())
  await tap()
  expect(Accost.isGreeted(user)).toBe(false)
  expect(readBalances).toHaveBeenCalledOnce()
})

test.each([
  [1, 1],
  [3, 0],
])(
  'a person who was greeted before (is_exist %i) gets no new greeting, and the chat opens %i times',
  async (exists, opened) => {
    server.accost.mockResolvedValue(reply(exists))
    await tap()
    expect(server.sendAccostMsg).not.toHaveBeenCalled()
    expect(Accost.isGreeted(user)).toBe(true)
    expect(push).toHaveBeenCalledTimes(opened)
  },
)

test('a man who greets a woman with a double tap does not open the chat as well', async () => {
  vi.useFakeTimers()
  Global.profile.userInfo = { sex: MALE } as UserInfo
  await tap()
  await tap()
  expect(push).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1200)
  await tap()
  expect(push).toHaveBeenCalledOnce()
  Global.profile.userInfo = null
  vi.useRealTimers()
})
