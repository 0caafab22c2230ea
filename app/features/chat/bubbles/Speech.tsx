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
  /** Of what is within the bubble. */
  className?: string
  /** Lies over a corner of the bubble. */
  badge?: ReactNode
  /** What stands under it in place of what it cost or earned. */
  line?: ReactNode
  /** It can be pressed long. */
  hasMenu?: boolean
  onTap?: () => void
  children: ReactNode
}

/** What somebody says: a bubble in the skin that he wears. */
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
