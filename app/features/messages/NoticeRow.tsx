import type { ReactNode } from 'react'
import { cx } from '@/ui/cx'
import { Nickname } from '@/ui/Nickname'
import { picture } from '@/ui/picture'
import { ChatUserSelectAvatar } from './ChatUserSelectAvatar'
import styles from './MessageRow.module.css'

interface Props {
  /** The name of a picture in `assets/res/image`. */
  icon: string
  unread?: number
  title: string
  /** The latest notice, if there is one. */
  text?: string
  time?: ReactNode
  onTap: () => void
}

/** A row above the conversations that opens a list of notices. */
export const NoticeRow = ({ icon, unread, title, text, time, onTap }: Props) => (
  <div className={styles.row} onClick={onTap}>
    <ChatUserSelectAvatar avatar={picture(icon)} unread={unread} />
    <div className={styles.lines}>
      <div className={styles.line}>
        <Nickname user={{ nickname: title }} />
        {time}
      </div>
      <div className={styles.line}>
        <p className={cx(styles.preview, styles.long, !text && styles.faint)}>{text || '暂无消息'}</p>
      </div>
    </div>
  </div>
)
