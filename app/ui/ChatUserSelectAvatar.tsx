import { observer } from 'mobx-react-lite'
import type { MouseEvent } from 'react'
import { Navigator } from '@/navigation/navigator'
import { UserOnlineModel } from '@/services/chat/peerModels'
import styles from './ChatUserAvatar.module.css'
import { FramedAvatar } from './FramedAvatar'

/** Stand in for a user id in the two rows of the message tab that are no conversations. */
export const ONLINE_NOTICE_ROW = -1
export const SYSTEM_MESSAGE_ROW = -2

interface Props {
  avatar: string
  /** Id of the frame that the user wears, 0 for none. */
  avatarFrame?: number
  unread?: number
  userId: number
}

function open(userId: number): void {
  if (userId === ONLINE_NOTICE_ROW) void Navigator.push('ONLINE_NOTICE')
  else if (userId === SYSTEM_MESSAGE_ROW) void Navigator.push('SYSTEM_MESSAGE')
  else void Navigator.push('PERSONAL_PAGE', userId)
}

/** The avatar of a conversation row, with what is unread there. A tap opens the user's page. */
export const ChatUserSelectAvatar = observer(function ChatUserSelectAvatar({
  avatar,
  avatarFrame,
  unread = 0,
  userId,
}: Props) {
  const tap = (event: MouseEvent) => {
    event.stopPropagation()
    open(userId)
  }
  return (
    <span className={styles.area} onClick={tap}>
      <FramedAvatar avatar={avatar} avatarFrame={avatarFrame} size={58} inset={5} radius={10} />
      {UserOnlineModel.get(userId) === 1 && <i className={styles.online} />}
      {unread > 0 && <b className={styles.unread}>{unread}</b>}
    </span>
  )
})
