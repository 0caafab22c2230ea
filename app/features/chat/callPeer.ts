import type { ChatRoom } from '@/services/chat/chatRoom'
import { startCall } from '@/services/call/startCall'

/** Lets the user call the person that he chats with. Only the input bar leads back into the chat. */
export function callPeer({ userId, peer, card }: ChatRoom, from?: 'chat'): Promise<void> {
  const { vidp = 0, voip = 0, avatar = peer.avatar } = card ?? {}
  return startCall({ userId, avatar, groupFlg: peer.groupFlg, vidp, voip }, from)
}
