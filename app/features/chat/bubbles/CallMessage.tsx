import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { useRunning } from '@/ui/useRunning'
import { callPeer } from '../callPeer'
import type { BubbleProps } from './bubble'
import styles from './CallMessage.module.css'
import { Speech } from './Speech'

interface Line {
  content?: string
}

/** The result of a call. The two sides read different texts. A tap calls again. */
function CallMessage({ msg, room, isVideo }: BubbleProps & { isVideo?: boolean }) {
  const [call] = useRunning(() => callPeer(room))
  const { from, to } = msg.attr as { from?: Line[]; to?: Line[] }
  const lines = msg.isSelf ? from : to
  return (
    <Speech
      msg={msg}
      room={room}
      className={cx(styles.call, msg.isSelf && styles.own)}
      line={false}
      onTap={call}
    >
      <span className={isVideo ? styles.video : styles.voice}>
        <Icon name={isVideo ? 'video' : 'phone'} size={20} />
      </span>
      {lines?.[0]?.content ?? msg.content}
    </Speech>
  )
}

export const VideoCallMessage = (props: BubbleProps) => <CallMessage {...props} isVideo />
export const VoiceCallMessage = (props: BubbleProps) => <CallMessage {...props} />
