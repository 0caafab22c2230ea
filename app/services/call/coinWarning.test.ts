import type { UserAccountInfo } from '@contract/records/user'
import { expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { typing } from '../main/typing'
import { UserModel } from '../mine/userModel'
import { CallManager } from './callManager'
import { warnOfFewCoins } from './coinWarning'

vi.mock('./callManager', () => ({ CallManager: { call: { coin: 20 } } }))
vi.mock('../mine/userStatusManager', () => ({ UserStatusManager: { account: { get: async () => {} } } }))

test.each([
  ['has not bought any', 5, 1],
  ['has bought some', 305, 0],
])(
  'a man who is buying coins is warned by a toast, and again afterwards if he %s',
  async (_, coin, sheets) => {
    vi.stubGlobal('window', globalThis)
    const warn = vi.spyOn(Popup, 'showCoinNotEnoughBS').mockResolvedValue(undefined)
    const door = new Door<object>(async () => ({ default: () => null }))
    const open = () => layers.add(door, {}, { look: 'sheet', name: 'popup', sellsCoins: true })
    const first = open()
    const camera = layers.add(door, {}, { look: 'page', name: 'CAMERA', stays: true }) // records a confirmation
    for (let times = 0; times < 2; times++) void warnOfFewCoins()
    expect(Toast.current?.text).toBe('您的金豆余额即将不足')
    layers.close(camera)
    layers.close(first)
    const second = open() // the first has led to the second
    await wait()
    expect(warn).not.toHaveBeenCalled()
    UserModel.userAccount = { coin } as UserAccountInfo
    layers.close(second)
    await wait()
    expect(warn).toHaveBeenCalledTimes(sheets)
    warn.mockRestore()
  },
)

test('a man who is writing is warned by a toast, and again when he pauses', async () => {
  UserModel.userAccount = { coin: 5 } as UserAccountInfo
  const warn = vi.spyOn(Popup, 'showCoinNotEnoughBS').mockResolvedValue(undefined)
  Toast.current = null
  typing.isOn = true
  void warnOfFewCoins()
  expect(Toast.current).toMatchObject({ text: '您的金豆余额即将不足' })
  expect(warn).not.toHaveBeenCalled()
  typing.isOn = false
  await wait()
  expect(warn).toHaveBeenCalledOnce()
  warn.mockRestore()
})

test('after the call, nobody is warned', () => {
  CallManager.call = null
  const warn = vi.spyOn(Popup, 'showCoinNotEnoughBS')
  void warnOfFewCoins()
  expect(warn).not.toHaveBeenCalled()
})
