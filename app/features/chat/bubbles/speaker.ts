import type { ChatRoom } from '@/services/chat/chatRoom'
import type { ChatMessage } from '@/services/im/convert'
import { UserModel } from '@/services/mine/userModel'

/** How the sender of a message looks in the chat. */
interface Speaker {
  nickname: string
  avatar: string
  /** Ids of the worn frame and bubble, 0 for none. */
  avatarFrame: number
  bubble: number
}

export function me(): Speaker {
  const { nickname = '', original_avatar = '', avatar_frame = 0, bubble = 0 } = UserModel.userInfo ?? {}
  return { nickname, avatar: original_avatar, avatarFrame: avatar_frame, bubble }
}

/** How the peer looks. Until the info card is loaded, this is what was known when the chat was opened. */
export function peer({ card, info, peer }: ChatRoom): Speaker {
  return {
    nickname: card?.nickname ?? peer.nickname,
    avatar: card?.avatar ?? peer.avatar,
    avatarFrame: card?.avatar_frame ?? info?.avatar_frame ?? 0,
    bubble: card?.bubble ?? 0,
  }
}

export const speakerOf = ({ isSelf }: ChatMessage, room: ChatRoom): Speaker => (isSelf ? me() : peer(room))
