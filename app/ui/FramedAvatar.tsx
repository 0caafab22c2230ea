import type { MouseEventHandler, ReactNode } from 'react'
import { ItemManager } from '@/services/mall/itemManager'
import { cx } from './cx'
import styles from './FramedAvatar.module.css'
import { KivImg } from './KivImg'
import { observer } from './observer'
import { rem } from './rem'

/** How round frames are, as a share of their side: no corner of the picture may look out from under them. */
const FRAME_CORNER = 0.21

interface Props {
  avatar: string
  /** Id of the frame that the user wears, 0 for none. */
  avatarFrame?: number
  /** In px of the canvas. */
  size: number
  /** How much smaller the picture is within a frame. */
  inset?: number
  /** Of the corners, in px of the canvas. */
  radius?: number
  /** With a green dot. */
  online?: boolean
  /** A tap on the picture itself. */
  onTap?: () => void
  className?: string
  onClick?: MouseEventHandler
  /** Lies over the picture. */
  children?: ReactNode
}

/** A picture of somebody in the frame that he wears. Moving frames are not drawn here. */
export const FramedAvatar = observer(function FramedAvatar({
  avatar,
  avatarFrame = 0,
  size,
  inset = 4,
  radius = size / 7,
  online,
  onTap,
  className,
  onClick,
  children,
}: Props) {
  const frame = ItemManager.onlyGetAvatarFrame(avatarFrame)
  const side = frame ? size - inset : size
  const corner = frame ? Math.max(radius, size * FRAME_CORNER) : radius
  return (
    <span
      className={cx(styles.avatar, className)}
      style={{ width: rem(size), height: rem(size) }}
      onClick={onClick}
    >
      <KivImg url={avatar} width={side} height={side} radius={corner} onTap={onTap} />
      {frame && !frame.animation && <KivImg className={styles.frame} url={frame.icon} hideLoading />}
      {online && <i className={styles.online} />}
      {children}
    </span>
  )
})
