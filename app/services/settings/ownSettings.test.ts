import { OFF, ON, PASSED, REVIEWING } from '@contract/codes'
import type { UserInfo } from '@contract/records/user'
import { beforeEach, expect, test, vi } from 'vitest'
import { ServerRefusal } from '@/core/net/failures'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { isOn, type SettingName, settings, switchSetting } from './ownSettings'

vi.mock('../net', () => ({ Net: { setUserProfile: vi.fn(async () => '') } }))
vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))
vi.mock('@/navigation/popup', () => ({ Popup: {} }))

beforeEach(() => {
  vi.mocked(Net.setUserProfile).mockClear()
  UserModel.userInfo = { real_name_auth: PASSED } as UserInfo
})

test.each<[SettingName, key: keyof UserInfo, on: number, off: number]>([
  ['matching', 'open_rob_chat', ON, OFF],
  ['charging', 'open_cge', ON, OFF],
  ['speedMatch', 'open_appo', ON, OFF],
  ['recommendation', 'open_system_accost', ON, OFF],
  ['dailyWiring', 'open_daily_wiring', ON, OFF],
  // These two fields say what others may see. The switches hide it.
  ['hidesGifts', 'open_recv_gift_show', OFF, ON],
  ['hidesCharm', 'open_hide_level', OFF, ON],
])('the switch %s sets %s to %i if it is on, and to %i if it is off', async (name, key, on, off) => {
  for (const [isWished, value] of [
    [true, on],
    [false, off],
  ] as const) {
    await switchSetting(name, isWished)
    expect(Net.setUserProfile).toHaveBeenLastCalledWith({ [key]: value })
    expect([UserModel.userInfo![key], isOn(name)]).toEqual([value, isWished])
  }
  UserModel.change({ [key]: 0 })
  expect(isOn(name), 'an unknown value counts as OFF').toBe('hides' in settings[name])
})

test('a switch that the server refuses stays as it was', async () => {
  UserModel.change({ open_rob_chat: ON })
  vi.mocked(Net.setUserProfile).mockRejectedValueOnce(new ServerRefusal(400, '设置不正确'))
  await switchSetting('matching', false)
  expect(isOn('matching')).toBe(true)
})

test('a user who has not passed the name check cannot switch charging off, since it would stay off', async () => {
  UserModel.userInfo = { real_name_auth: REVIEWING, open_cge: ON } as UserInfo
  await switchSetting('charging', false)
  expect(isOn('charging')).toBe(true)
  expect(Net.setUserProfile).not.toHaveBeenCalled()
})
