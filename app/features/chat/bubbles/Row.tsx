import type { ReactNode } from 'react'
import { cx } from '@/ui/cx'
import { observer } from '@/ui/observer'
import { CommonUserAvatar } from '@/ui/UserAvatar'
import type { BubbleProps } from './bubble'
import { ConsumeWidget, ProfileWidget } from './MoneyLine'
import styles from './Row.module.css'
import { speakerOf } from './speaker'

interface Props extends Pick<BubbleProps, 'msg' | 'room'> {
  className?: string
  /** Replaces the line with cost or earnings under the message. */
  line?: ReactNode
  children: ReactNode
}

const AVATAR = 40

const MoneyLine = ({ msg, room }: Pick<BubbleProps, 'msg' | 'room'>) =>
  msg.isSelf ? <ConsumeWidget msg={msg} room={room} /> : <ProfileWidget msg={msg} />

/** A message beside the avatar of its sender. The user's own messages are on the right. */
export const Row = observer(function Row({ msg, room, className, line, children }: Props) {
  const { avatar, avatarFrame } = speakerOf(msg, room)
  return (
    <div className={cx(styles.row, msg.isSelf && styles.own, className)}>
      <CommonUserAvatar avatar={avatar} avatarFrame={avatarFrame} size={AVATAR} />
      <div className={styles.column}>
        {children}
        {line ?? <MoneyLine msg={msg} room={room} />}
      </div>
    </div>
  )
})
