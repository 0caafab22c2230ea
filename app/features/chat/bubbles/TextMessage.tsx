/*
 * Puts the text of a message into a Speech bubble, with the long-press menu for both sides.
 */
import type { BubbleProps } from './bubble'
import { Speech } from './Speech'
import styles from './TextMessage.module.css'

export const TextMessage = ({ msg, room }: BubbleProps) => (
  <Speech msg={msg} room={room} hasMenu>
    <p className={styles.text}>{msg.content}</p>
  </Speech>
)
