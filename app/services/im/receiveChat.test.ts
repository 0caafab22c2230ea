import { MessageKind } from '@contract/codes'
import type { ToChatUserInfo } from '@contract/records/otherUser'
import type { ImMessage } from '@contract/relay'
import { expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { ChatUserInfoData } from '../chat/chatUserInfoData'
import { receiveChat } from './receiveChat'

const net = vi.hoisted(() => ({ toChatUserInfo: vi.fn(async () => ({ id: 7, chatp: 9, intimacy: {} })) }))
vi.mock('../net', () => ({ Net: net }))
vi.mock('../messages/topBanners', () => ({}))

test('if a text costs more than the card of the peer says, the card is loaded again', async () => {
  Global.profile.id = 12
  ChatUserInfoData.held(7).take({ chatp: 2 } as ToChatUserInfo)
  const record = {
    message_type: MessageKind.TEXT,
    send_user_id: 12,
    recv_user_id: 7,
    content: '在吗',
    attr: {},
  }
  const pay = (id: number, coin: number) =>
    receiveChat({
      msg_id: `m${id}`,
      seq: id,
      sender: '12',
      receiver: '7',
      timestamp: id,
      data: JSON.stringify({ type: 'send_message', msg: '', data: { ...record, id, coin } }),
    } as ImMessage)
  pay(1, 2)
  expect(net.toChatUserInfo).not.toHaveBeenCalled()
  pay(2, 9)
  await vi.waitFor(() => expect(ChatUserInfoData.card(7)?.chatp).toBe(9))
})
