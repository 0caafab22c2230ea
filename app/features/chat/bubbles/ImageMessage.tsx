/*
 * Shows the picture that a message links to, and wraps it in the long-press menu if it is the
 * user's own.
 */
import { KivImg } from '@/ui/KivImg'
import type { BubbleProps } from './bubble'
import styles from './ImageMessage.module.css'
import { linkOf, view } from './media'
import { MsgLongPressPack } from './MsgLongPressPack'
import { Row } from './Row'

/** A picture. A tap shows it large. */
export function ImageMessage({ msg, room }: BubbleProps) {
  // `view` gets no `url`, so a tap opens the image viewer, or does nothing if the link is empty.
  const image = (
    <KivImg
      className={msg.isSelf ? styles.own : styles.peer}
      url={linkOf(msg)}
      radius={10}
      onTap={() => view({ cover: linkOf(msg) })}
    />
  )
  return (
    <Row msg={msg} room={room}>
      {msg.isSelf ? <MsgLongPressPack msg={msg}>{image}</MsgLongPressPack> : image}
    </Row>
  )
}
