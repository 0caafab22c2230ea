import { FEMALE, MALE, OFFICIAL, RefusalCode } from '@contract/codes'
import type { SystemConfigRsp } from '@contract/records/config'
import type { UserAccountOther, UserInfo } from '@contract/records/user'
import { beforeEach, expect, test, vi } from 'vitest'
import { ReportEnum } from '@/core/enums'
import { Global } from '@/core/global'
import { ServerRefusal, TransportFailure } from '@/core/net/failures'
import { SystemConfig } from '@/core/systemConfig'
import { wait } from '@/core/wait'
import { layers } from '@/navigation/layers'
import { Popup, type PopupCallbackListener } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { UserIntimacyModel } from '../chat/peerModels'
import { imClient } from '../im/imClient'
import { GrabChatManager } from '../match/grabChatManager'
import type { Arrival } from './call'
import { startCall } from './startCall'

const server = vi.hoisted(() => ({
  sent: [] as string[],
  reported: [] as number[],
  intimacy: 0,
  isRefused: false,
  isLeft: false,
  isReplyLost: false,
  isReplaced: false,
  refusal: null as Error | null,
  price: { coin: 30, free: false },
  arrival: {} as Arrival,
}))
vi.mock('../net', () => ({
  Net: {
    reportAppClick: async ({ type }: { type: number }) => server.reported.push(type),
    userIntimacy: async () => ({ intimacy: server.intimacy, online: 1, is_try_chat: 0 }),
    async callVideo(body: object) {
      if (server.isLeft) layers.back()
      if (server.isReplaced) vi.spyOn(imClient, 'isReplaced', 'get').mockReturnValueOnce(true)
      if (server.refusal) throw server.refusal
      server.sent.push(`video ${JSON.stringify(body)}`)
      const info = { id: 5, ...server.price }
      if (server.isReplyLost) throw new TransportFailure('lost', async () => info)
      return info
    },
    callCancel: async (body: object) => server.sent.push(`cancel ${JSON.stringify(body)}`),
    async callVoice(body: object) {
      server.sent.push(`voice ${JSON.stringify(body)}`)
      return { id: 5, ...server.price }
    },
    async callInvite(body: object) {
      server.sent.push(`invite ${JSON.stringify(body)}`)
      return { id: 5, ...server.price }
    },
  },
}))
vi.mock('./callManager', () => ({
  CallManager: {
    isBusy: () => false,
    place: (request: () => unknown, arrival: Arrival) => ((server.arrival = arrival), request()),
  },
}))
vi.mock('../match/grabChatManager', () => ({ GrabChatManager: { end: vi.fn() } }))
vi.mock('../permissionManager', async () => {
  const { Declined } = await import('@/core/net/failures')
  class PermissionRefused extends Declined {}
  const request = async () => {
    if (server.isRefused) throw new PermissionRefused('denied')
  }
  return { PermissionRefused, PermissionManager: { request } }
})

const her = { userId: 7, avatar: '', groupFlg: 1, vidp: 30, voip: 0, correct: vi.fn() }

let rows: PopupCallbackListener[]
let gates: number

function signIn(sex: number, freeCalls = 0): void {
  Global.profile.userInfo = { sex, group_flg: 1 } as UserInfo
  Global.profile.userAccountOther = { free_call_video_num: freeCalls } as unknown as UserAccountOther
}

beforeEach(() => {
  vi.stubGlobal('window', globalThis)
  server.sent = []
  server.reported = []
  Global.profile.id = 1
  Global.profile.reportRecord = null
  server.intimacy = 20
  server.isRefused = server.isLeft = server.isReplyLost = server.isReplaced = false
  server.refusal = null
  server.price = { coin: 30, free: false }
  her.correct.mockClear()
  rows = []
  gates = 0
  SystemConfig.isAuditMode = false
  SystemConfig.server = { private_video_intimacy_unlock: 10 } as SystemConfigRsp
  UserIntimacyModel.set(7, 0)
  vi.spyOn(Popup, 'bottomPopup').mockImplementation(async (shown) => void (rows = shown))
  vi.spyOn(Popup, 'showRapidWarmingBS').mockImplementation(async () => void gates++)
})

test.each([
  ['a man sees the price of a call', MALE, 0, her, ['视频通话(30金豆/分钟)', '语音通话', '取消']],
  ['a man with a free call sees that it is free', MALE, 1, her, ['视频通话(免费体验)', '语音通话', '取消']],
  [
    'a call to an official account has no price',
    MALE,
    1,
    { ...her, groupFlg: OFFICIAL },
    ['视频通话', '语音通话', '取消'],
  ],
  ['a woman can only invite to a call', FEMALE, 0, her, ['邀请视频通话', '邀请语音通话', '取消']],
])('%s', async (_, sex, freeCalls, callee, titles) => {
  signIn(sex, freeCalls)
  await startCall(callee)
  expect(rows.map(({ title }) => title)).toEqual(titles)
})

test.each([
  [9, 1, 0],
  [10, 0, 3],
])('with an intimacy of %i, a man sees %i explanations and %i choices', async (known, gate, choices) => {
  signIn(MALE)
  server.intimacy = known
  await startCall(her)
  expect([gates, rows.length]).toEqual([gate, choices])
})

test.each([
  ['a man can call by video', MALE, 0, 'video {"to_user_id":7,"category":1}', [ReportEnum.CHAT_VIDEO]],
  ['a man can call by voice', MALE, 1, 'voice {"to_user_id":7}', [ReportEnum.CHAT_VOICE]],
  ['a woman can invite to a video call', FEMALE, 0, 'invite {"to_user_id":7,"call_type":1,"category":1}', []],
  ['a woman can invite to a voice call', FEMALE, 1, 'invite {"to_user_id":7,"call_type":2,"category":1}', []],
])('%s, but not without camera or microphone', async (_, sex, row, sent, reported) => {
  signIn(sex)
  vi.mocked(GrabChatManager.end).mockClear()
  await startCall(her)
  server.isRefused = true
  rows[row]!.callback!(row)
  await wait()
  expect(server.sent).toEqual([])
  expect(GrabChatManager.end, 'a search for a match ends in any case').toHaveBeenCalledOnce()
  server.isRefused = false
  rows[row]!.callback!(row)
  await wait()
  expect([server.sent, server.reported]).toEqual([[sent], reported])
})

test.each([
  ['is not warned if the price is as shown', MALE, 0, { coin: 30, free: false }, false],
  ['is warned if the price is higher than shown', MALE, 0, { coin: 60, free: false }, true],
  [
    'is not warned of a higher price if the call begins with free time',
    MALE,
    0,
    { coin: 60, free: true },
    false,
  ],
  ['is warned if the call was shown as free but has a price', MALE, 1, { coin: 30, free: false }, true],
  ['is not warned of a higher price if the callee pays', FEMALE, 0, { coin: 60, free: false }, false],
])('a caller %s', async (_, sex, freeCalls, price, isDearer) => {
  signIn(sex, freeCalls)
  server.price = price
  await startCall(her)
  rows[0]!.callback!(0)
  await wait()
  expect(server.arrival.isDearer ?? false).toBe(isDearer)
  expect(her.correct.mock.calls).toEqual(isDearer ? [[{ vidp: price.coin }]] : [])
})

test.each(['isLeft', 'isReplyLost', 'isReplaced'] as const)(
  'a placed call is cancelled if the user has left, the reply got lost, or another window has taken over (%s)',
  async (why) => {
    signIn(MALE)
    await startCall(her)
    server[why] = true
    rows[0]!.callback!(0)
    await wait()
    expect(server.sent).toEqual(['video {"to_user_id":7,"category":1}', 'cancel {"call_type":1,"id":5}'])
  },
)

test('the user reads why a call was refused, even if the refusal usually ends a running call', async () => {
  signIn(MALE)
  await startCall(her)
  server.refusal = new ServerRefusal(RefusalCode.CALL_OVER, '对方正在通话中')
  rows[0]!.callback!(0)
  await wait()
  expect(Toast.current?.text).toBe('对方正在通话中')
  Toast.cancelAll()
})
