import type { ChatRoom } from '@/services/chat/chatRoom'
import { ChatUserInfoData } from '@/services/chat/chatUserInfoData'
import { startCall } from '@/services/call/startCall'

/**
 * Lets the user call the peer of a chat. If the intimacy is too low, a popup says so; with `from`, its button leads
 * back to the chat.
 */
export async function callPeer(room: ChatRoom, from?: 'chat'): Promise<void> {
  const { userId, peer } = room
  // The card has the prices of calls, which the user has to see first.
  const card = await room.getCard()
  if (!card) return
  const { avatar, vidp, voip } = card
  await startCall(
    {
      userId,
      avatar,
      groupFlg: peer.groupFlg,
      vidp,
      voip,
      correct: (price) => ChatUserInfoData.change(userId, price),
    },
    from,
  )
}
