import { cx } from '@/ui/cx'
import { picture } from '@/ui/picture'
import styles from './AccostMessage.module.css'
import type { BubbleProps } from './bubble'
import { Speech } from './Speech'
import text from './TextMessage.module.css'

interface Props extends BubbleProps {
  /** Pictures for a greeting of the user and for one of the peer. */
  badges: [own: string, peer: string]
  isWide?: boolean
}

function AccostMessage({ msg, room, badges, isWide }: Props) {
  const [own, peer] = badges
  const badge = (
    <img
      className={cx(styles.badge, isWide && styles.wide, msg.isSelf && styles.own)}
      src={picture(`chat/${msg.isSelf ? own : peer}`)}
      alt=""
    />
  )
  return (
    <Speech msg={msg} room={room} badge={badge}>
      <p className={text.text}>{msg.content}</p>
    </Speech>
  )
}

/** A greeting that the sender has sent personally. */
export const ActiveAccostMessage = (props: BubbleProps) => (
  <AccostMessage {...props} badges={['hi', 'to_hi']} />
)

/** A greeting that the system has sent in the sender's name. */
export const SystemAccostMessage = (props: BubbleProps) => (
  <AccostMessage {...props} badges={['system_hi', 'system_to_hi']} isWide />
)
