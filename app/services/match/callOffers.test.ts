import type { VideoFlipPushSignal, VideoPopupSignal } from '@contract/records/signals'
import type { UserAccountOther } from '@contract/records/user'
import { beforeEach, expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { typing } from '../main/typing'
import { UserModel } from '../mine/userModel'
import { offerDialOut, offerVideoCall } from './callOffers'

const around = vi.hoisted(() => ({
  shown: [] as number[],
  queue: [] as (() => Promise<unknown>)[],
  close: () => {},
}))
const show = vi.hoisted(() => (id: number) => {
  around.shown.push(id)
  return new Promise<void>((resolve) => (around.close = resolve))
})
vi.mock('@/navigation/popup', () => ({
  Popup: {
    showVideoFlipPopup: ({ coin }: VideoFlipPushSignal) => show(coin),
    showVideoPopup: ({ id }: VideoPopupSignal) => show(id),
  },
}))
vi.mock('../call/callManager', () => ({ CallManager: { call: null } }))
vi.mock('../main/popupManager', () => ({
  PopupManager: { tryToPopup: (opener: () => Promise<unknown>) => around.queue.push(opener) },
}))
vi.mock('../main/reportManager', () => ({ ReportManager: { report() {} } }))
vi.mock('./videoFlipManager', () => ({ VideoFlipManager: { isCalling: false } }))

beforeEach(() => void (around.shown = []))

const women = (...ids: number[]) => ids.map((id) => ({ id })) as VideoFlipPushSignal['list']

test('of several offers that had to wait, only the newest that names women is shown', () => {
  for (const coin of [1, 2, 3]) offerDialOut({ coin, list: women(7) })
  offerDialOut({ coin: 4, list: [] })
  for (const open of around.queue) void open()
  expect(around.shown).toEqual([3])
})

test('an offer of a free call is not shown if the last coupon was used while it waited', () => {
  for (const free_speed_video_num of [1, 0]) {
    offerDialOut({ coin: 0, list: women(7) })
    UserModel.userAccountOther = { free_speed_video_num } as UserAccountOther
    for (const open of around.queue) void open()
  }
  expect(around.shown).toEqual([0])
})

test('a free call that the server offers to a man without a coupon is shown', () => {
  UserModel.userAccountOther = null
  offerDialOut({ coin: 0, list: women(7) })
  for (const open of around.queue) void open()
  expect(around.shown).toEqual([0])
})

test('of the video calls offered while a man is writing, he sees the newest, unless it was free and he has no coupon left', async () => {
  for (const [free, shown] of [
    [0, [2]],
    [1, []],
  ] as const) {
    around.shown = []
    typing.isOn = true
    UserModel.userAccountOther = { free_call_video_num: 1 } as UserAccountOther
    for (const id of [1, 2]) offerVideoCall({ id, free } as VideoPopupSignal)
    UserModel.userAccountOther = { free_call_video_num: 0 } as UserAccountOther
    typing.isOn = false
    expect(around.shown).toEqual(shown)
    around.close()
    await wait()
  }
})

test('the app offers one video call at a time, and none over the camera page', async () => {
  const offer = (id: number) => offerVideoCall({ id } as VideoPopupSignal)
  offer(1)
  offer(2)
  around.close()
  await wait()
  offer(3)
  expect(around.shown).toEqual([1, 3])
  around.close()
  await wait()
  layers.add(new Door<object>(async () => ({ default: () => null })), {}, { look: 'page', name: 'CAMERA' })
  offer(4)
  expect(around.shown).toEqual([1, 3])
})
