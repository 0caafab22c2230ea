import { observable } from 'mobx'
import { expect, test, vi } from 'vitest'
import type { VersionRsp } from '@contract/records/config'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { CallManager } from '../call/callManager'
import { offerUpgrade, showUpgrade } from './upgrade'

vi.mock('@/navigation/popup', () => ({
  Popup: { showCommonConfirmPopup: vi.fn(async () => false), showCommonNoticePopup: vi.fn(async () => {}) },
}))
vi.mock('@/navigation/keptPages', () => ({ keptPages: { keep: vi.fn() } }))
vi.mock('../call/callManager', () => ({ CallManager: observable({ call: null as object | null }) }))

test('a newer app is offered when the call is over, and not again right afterwards', async () => {
  Object.assign(CallManager, { call: {} })
  const offered = offerUpgrade()
  await Promise.resolve()
  expect(Popup.showCommonConfirmPopup).not.toHaveBeenCalled()
  Object.assign(CallManager, { call: null })
  await offered
  await offerUpgrade()
  expect(Popup.showCommonConfirmPopup).toHaveBeenCalledOnce()
})

test('a forced upgrade cannot be postponed, and every upgrade says what is new', async () => {
  const reload = vi.fn()
  vi.stubGlobal('location', { reload })
  for (const [is_force, reloads] of [
    [0, 0],
    [1, 1],
  ]) {
    SystemConfig.version.take({ version: 9, desc: '聊天更流畅', is_force } as VersionRsp)
    await showUpgrade()
    expect(reload).toHaveBeenCalledTimes(reloads!)
  }
  expect(Popup.showCommonConfirmPopup).toHaveBeenLastCalledWith('发现新版本', '聊天更流畅', expect.anything())
  const options = expect.objectContaining({ bgClose: false })
  expect(Popup.showCommonNoticePopup).toHaveBeenLastCalledWith('发现新版本', '聊天更流畅', options)
  vi.unstubAllGlobals()
})
