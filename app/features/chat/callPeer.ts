import type { ChatRoom } from '@/services/chat/chatRoom'
import { ChatUserInfoData } from '@/services/chat/chatUserInfoData'
import { startCall } from '@/services/call/startCall'

/** Lets the user call the person that he chats with. Only the input bar leads back into the chat. */
export async function callPeer(room: ChatRoom, from?: 'chat'): Promise<void> {
  const { userId, peer } = room
  // Without it he would not see what the call costs.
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
