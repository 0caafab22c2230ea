import type { ChatMessage } from '@/services/im/convert'
import styles from './ReadMark.module.css'

/** Whether the peer has read the user's message. */
export const ReadMark = ({ msg }: { msg: ChatMessage }) => (
  <span className={styles.mark}>{msg.isPeerRead ? '已读' : '送达'}</span>
)
