import type { MouseEvent } from 'react'
import { Navigator } from '@/navigation/navigator'
import { UserOnlineModel } from '@/services/chat/peerModels'
import { FramedAvatar } from '@/ui/FramedAvatar'
import { observer } from '@/ui/observer'
import styles from './ChatUserAvatar.module.css'

interface Props {
  avatar: string
  /** Id of the frame that the person wears, 0 for none. */
  avatarFrame?: number
  unread?: number
  /** Missing in the rows of notices. A tap on the avatar then does the same as a tap on the row. */
  userId?: number
}

/** The avatar of a row, with the number of unread messages. A tap opens the person's page. */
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
