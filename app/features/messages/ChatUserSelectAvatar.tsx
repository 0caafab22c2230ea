import type { MouseEvent } from 'react'
import { Navigator } from '@/navigation/navigator'
import { UserOnlineModel } from '@/services/chat/peerModels'
import { FramedAvatar } from '@/ui/FramedAvatar'
import { observer } from '@/ui/observer'
import styles from './ChatUserAvatar.module.css'

interface Props {
  avatar: string
  /** Id of the frame that the user wears, 0 for none. */
  avatarFrame?: number
  unread?: number
  /** Left out in a row that is about nobody: its avatar is tapped like the rest of it. */
  userId?: number
}

/** The avatar of a row in the message tab, with what is unread there. A tap opens the user's page. */
export const ChatUserSelectAvatar = observer(function ChatUserSelectAvatar({
  avatar,
  avatarFrame,
  unread = 0,
  userId = 0,
}: Props) {
  const open = (event: MouseEvent) => {
    if (userId === 0) return
    event.stopPropagation()
    void Navigator.push('PERSONAL_PAGE', userId)
  }
  return (
    <FramedAvatar
      className={styles.person}
      avatar={avatar}
      avatarFrame={avatarFrame}
      size={58}
      inset={5}
      radius={10}
      onClick={open}
    >
      {UserOnlineModel.get(userId) === 1 && <i className={styles.online} />}
      {unread > 0 && <b className={styles.unread}>{unread}</b>}
    </FramedAvatar>
  )
})
