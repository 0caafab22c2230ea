import type { UserAccountInfo } from '@contract/records/user'
import { expect, test, vi } from 'vitest'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { UserModel } from '../mine/userModel'
import { ChatUserInfoData } from './chatUserInfoData'
import './sendMedia'

/** Passes a file to `sendMedia` that was left by a closed window. */
const left = vi.hoisted(() => ({ take: (_media: object, _kept: object) => {} }))
vi.mock('../media/leftFiles', () => ({
  takeLeftFiles: (_: string, take: typeof left.take) => (left.take = take),
}))
vi.mock('../im/tim', () => ({ TIM: {} }))
vi.mock('../net', () => ({ Net: { toChatUserInfo: async () => ({ id: 7, chatp: 6, intimacy: {} }) } }))
const ask = vi.hoisted(() => vi.fn(async () => false))
vi.mock('@/navigation/popup', () => ({ Popup: { showCommonConfirmPopup: ask } }))

test('a picture that was too expensive waits until the coins suffice, also in a chat above a popup', async () => {
  const has = (coin: number) => (UserModel.userAccount = { coin } as UserAccountInfo)
  for (const look of ['dialog', 'page'] as const)
    layers.add(new Door<object>(async () => ({ default: () => null })), {}, { look, name: look })
  const kept = { set: vi.fn(), delete: vi.fn() }
  has(2)
  left.take({ peer: 7, file: new Blob(), duration: null, coin: 0 }, kept)
  await vi.waitFor(() => expect(ChatUserInfoData.card(7)).not.toBeNull())
  has(5)
  await new Promise((resolve) => setTimeout(resolve))
  expect(ask).not.toHaveBeenCalled()
  has(6)
  await vi.waitFor(() => expect(kept.delete).toHaveBeenCalled())
  expect(ask).toHaveBeenCalledOnce()
})
