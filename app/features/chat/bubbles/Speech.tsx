import type { ReactNode } from 'react'
import { cx } from '@/ui/cx'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import type { BubbleProps } from './bubble'
import { MsgLongPressPack } from './MsgLongPressPack'
import { Row } from './Row'
import { skinOf } from './skin'
import styles from './Speech.module.css'

interface Props extends Pick<BubbleProps, 'msg' | 'room'> {
  /** CSS class for the body of the bubble. */
  className?: string
  /** Lies over a corner of the bubble. */
  badge?: ReactNode
  /** Replaces the line with cost or earnings under the bubble. */
  line?: ReactNode
  /** A long press opens the menu of the message. */
  hasMenu?: boolean
  onTap?: () => void
  children: ReactNode
}

/** A message in a bubble, with the skin that its sender wears. */
export const Speech = observer(function Speech({
  msg,
  room,
  className,
  badge,
  line,
  hasMenu,
  onTap,
  children,
}: Props) {
  const skin = skinOf(msg, room)
  const look = cx(styles.bubble, msg.isSelf && styles.own, skin && styles.skinned, onTap && styles.tappable)
  const bubble = (
    <div className={look} onClick={onTap}>
      <div className={cx(styles.body, className)} style={{ background: skin?.background }}>
        {children}
      </div>
      {skin && (
        <>
          <KivImg className={styles.upper} url={skin.upper} hideLoading />
          <KivImg className={styles.lower} url={skin.lower} hideLoading />
        </>
      )}
      {badge}
    </div>
  )
  return (
    <Row msg={msg} room={room} className={styles.row} line={line}>
      {hasMenu ? <MsgLongPressPack msg={msg}>{bubble}</MsgLongPressPack> : bubble}
    </Row>
  )
})
