import type { MouseEvent } from 'react'
import { Navigator } from '@/navigation/navigator'
import { cx } from '@/ui/cx'
import { FramedAvatar } from '@/ui/FramedAvatar'
import styles from './ChatUserAvatar.module.css'

interface Props {
  avatar: string
  /** Id of the frame that the sender wears, 0 for none. */
  avatarFrame?: number
  online?: boolean
  /** Id of the sender; 0 if the sender has no page. */
  userId: number
}

/**
 * The sender's avatar in the banner of a new message. A tap on the picture shows it in full size, a tap beside it opens
 * the sender's page. Neither closes the banner.
 */
export function ChatUserAvatar({ avatar, avatarFrame, online, userId }: Props) {
  const view = () => void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [avatar] })
  const open = (event: MouseEvent) => {
    event.stopPropagation()
    if (userId !== 0) void Navigator.push('PERSONAL_PAGE', userId)
  }
  return (
    <span className={cx(styles.area, styles.low)} onClick={open}>
      <FramedAvatar avatar={avatar} avatarFrame={avatarFrame} size={58} inset={5} radius={10} onTap={view} />
      {online && <i className={styles.online} />}
    </span>
  )
}
