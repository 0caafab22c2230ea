import type { MouseEventHandler, ReactNode } from 'react'
import { ItemManager } from '@/services/mall/itemManager'
import { cx } from './cx'
import styles from './FramedAvatar.module.css'
import { KivImg } from './KivImg'
import { observer } from './observer'
import { rem } from './rem'

/** The corner radius of a frame, as a share of its width. The avatar is at least as round: no corner may stick out. */
const FRAME_CORNER = 0.21

interface Props {
  avatar: string
  /** Id of the avatar frame, 0 for none. */
  avatarFrame?: number
  /** In px on a 375 px wide screen. */
  size: number
  /** How much smaller the avatar is if it has a frame, in px on a 375 px wide screen. */
  inset?: number
  /** Of the corners, in px on a 375 px wide screen. */
  radius?: number
  /** With a green dot. */
  online?: boolean
  /** Runs on a tap on the avatar. The elements around the avatar do not get this tap. */
  onTap?: () => void
  className?: string
  onClick?: MouseEventHandler
  /** Lies over the picture. */
  children?: ReactNode
}

/** The avatar of a person with its frame. Animated frames are not drawn here. */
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
