import { expect, test, vi } from 'vitest'
import { AccountChanges } from '../mine/accountChanges'
import { ChatUserInfoData } from './chatUserInfoData'

const server = vi.hoisted(() => ({ toChatUserInfo: vi.fn(), userIntimacy: vi.fn(async () => ({})) }))
vi.mock('../net', () => ({ Net: server }))

test('when a pair reaches a new level of intimacy, the app loads the new prices', async () => {
  const card = (vidp: number) => ({ id: 7, vidp, intimacy: {}, online: 1, device_type: 1 })
  const change = { user_id: 7, to_user_id: 1, intimacy: 20, level: 2, label: '' }
  server.toChatUserInfo.mockResolvedValueOnce(card(300)).mockResolvedValueOnce(card(200))
  await ChatUserInfoData.load(7)
  AccountChanges.emitIntimacyChange({ ...change, level_up: false })
  expect(server.toChatUserInfo).toHaveBeenCalledTimes(1)
  AccountChanges.emitIntimacyChange({ ...change, level_up: true })
  await vi.waitFor(() => expect(ChatUserInfoData.card(7)?.vidp).toBe(200))
})
