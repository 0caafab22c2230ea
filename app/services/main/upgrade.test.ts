import { observable } from 'mobx'
import { expect, test, vi } from 'vitest'
import { Popup } from '@/navigation/popup'
import { CallManager } from '../call/callManager'
import { offerUpgrade } from './upgrade'

vi.mock('@/navigation/popup', () => ({ Popup: { showCommonConfirmPopup: vi.fn(async () => false) } }))
vi.mock('../call/callManager', () => ({ CallManager: observable({ call: null as object | null }) }))

test('a newer app is offered when the call is over, and at most every two hours', async () => {
  Object.assign(CallManager, { call: {} })
  const offered = offerUpgrade()
  await Promise.resolve()
  expect(Popup.showCommonConfirmPopup).not.toHaveBeenCalled()
  Object.assign(CallManager, { call: null })
  await offered
  await offerUpgrade()
  expect(Popup.showCommonConfirmPopup).toHaveBeenCalledOnce()
})
