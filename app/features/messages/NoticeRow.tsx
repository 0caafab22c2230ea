import type { ReactNode } from 'react'
import { ChatUserSelectAvatar } from '@/ui/ChatUserSelectAvatar'
import { cx } from '@/ui/cx'
import { Nickname } from '@/ui/Nickname'
import { picture } from '@/ui/picture'
import styles from './MessageRow.module.css'

interface Props {
  /** A picture of the app. */
  icon: string
  /** What the avatar opens when it is tapped. */
  opens: number
  unread?: number
  title: string
  /** Missing while there is nothing to tell. */
  text?: string
  time?: ReactNode
  onTap: () => void
}

/** A row among the conversations that leads to notices. */
export const NoticeRow = ({ icon, opens, unread, title, text, time, onTap }: Props) => (
  <div className={styles.row} onClick={onTap}>
    <ChatUserSelectAvatar avatar={picture(icon)} unread={unread} userId={opens} />
    <div className={styles.lines}>
      <div className={styles.line}>
        <Nickname name={title} />
        {time}
      </div>
      <div className={styles.line}>
        <p className={cx(styles.preview, !text && styles.faint)}>{text || '暂无消息'}</p>
      </div>
    </div>
  </div>
)
