import { MessageKind } from '@contract/codes'
import type { ImMessage } from '@contract/relay'
import { EventManager } from '@/core/events'
import { showNotification } from '@/platform/notifications'
import { appState } from '../main/appState'
import { ChatUserInfoData } from '../chat/chatUserInfoData'
import { DialogInfos } from '../chat/dialogInfos'
import { Presence } from '../chat/presence'
import { TopBanners } from '../messages/topBanners'
import { UserStatusManager } from '../mine/userStatusManager'
import { ChatStore } from './chatStore'
import { originMsgDataToChatData, readEnvelope } from './convert'

/** Shows a new message of a peer, or a message of the user that the server has completed. */
export function receiveChat(message: ImMessage): void {
  const chat = originMsgDataToChatData(message)
  ChatStore.addChat(chat)
  EventManager.emit('TIM_CHAT', chat)
  if (chat.isSelf) {
    if (!chat.coin) return
    UserStatusManager.resetAccountInfo()
    if (chat.message_type === MessageKind.TEXT) ChatUserInfoData.paid(chat.recv_user_id, chat.coin)
    return
  }
  Presence.heardFrom([chat.send_user_id])
  if (!appState.isVisible) {
    if (chat.message_type !== MessageKind.NOTICE) void notify(message)
  } else if (!ChatStore.isChatting) TopBanners.showTopMsg(chat)
}

async function notify(message: ImMessage): Promise<void> {
  const sender = await DialogInfos.get(Number(message.sender))
  showNotification({
    title: sender?.remark || sender?.nickname || 'Kivora',
    body: readEnvelope(message).msg,
    tag: message.sender,
  })
}
