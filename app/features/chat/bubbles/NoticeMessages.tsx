import type { ReactNode } from 'react'
import { followNotice, noticeLines } from '@/services/chat/noticeLines'
import { cx } from '@/ui/cx'
import { MarkedText } from '@/ui/MarkedText'
import type { BubbleProps } from './bubble'
import styles from './NoticeMessages.module.css'

const Pill = ({ children }: { children: ReactNode }) => <p className={styles.pill}>{children}</p>

/** Replaces a message that was revoked. */
export const RevokeMessage = ({ msg }: BubbleProps) => <Pill>{msg.isSelf ? '你' : '对方'}撤回了一条消息</Pill>

export const OnlineNoticeMessage = ({ msg }: BubbleProps) => <Pill>{msg.content}</Pill>

/** A notice of the system. A tap on some lines opens a page, or puts a text into the input. */
export const NotifyMessage = ({ msg }: BubbleProps) => (
  <>
    {noticeLines(msg).map((line, index) => (
      <p
        key={index}
        className={cx(styles.pill, styles.notice, Boolean(line.click_type) && styles.tappable)}
        onClick={() => followNotice(msg, line)}
      >
        <MarkedText text={line.content} mark="#50abff" />
      </p>
    ))}
  </>
)
