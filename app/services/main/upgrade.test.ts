import { observable } from 'mobx'
import { expect, test, vi } from 'vitest'
import type { VersionRsp } from '@contract/records/config'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { wait } from '@/core/wait'
import { Door } from '@/navigation/door'
import { type LayerOptions, layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import type { Call } from '../call/call'
import { CallManager } from '../call/callManager'
import { offerUpgrade, showUpgrade } from './upgrade'

vi.mock('@/navigation/popup', () => ({
  Popup: { showCommonConfirmPopup: vi.fn(async () => false), showCommonNoticePopup: vi.fn(async () => {}) },
}))
vi.mock('@/navigation/keptPages', () => ({ keptPages: { keep: vi.fn() } }))
vi.mock('../call/callManager', () => ({ CallManager: observable({ call: null as object | null }) }))

const door = new Door<object>(async () => ({ default: () => null }))

/** Opens a page or popup, and returns a function that closes it. */
function open(options: LayerOptions) {
  const layer = layers.add(door, {}, options)
  return () => layers.close(layer)
}

test.each([
  [
    'call',
    () => {
      CallManager.call = {} as Call
      return () => (CallManager.call = null)
    },
  ],
  ['payment', () => open({ look: 'sheet', name: 'popup', stays: true })],
  ['visit to the page of the membership', () => open({ look: 'page', name: 'VP_PAGE' })],
])('a newer app is offered when a %s is over, and not again right afterwards', async (_, begin) => {
  vi.mocked(Popup.showCommonConfirmPopup).mockClear()
  Global.profile.popupManagerCache = null
  const end = begin()
  const offered = offerUpgrade()
  await wait()
  expect(Popup.showCommonConfirmPopup).not.toHaveBeenCalled()
  end()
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
