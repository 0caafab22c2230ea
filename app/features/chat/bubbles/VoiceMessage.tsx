/*
 * Shows the length of a recording beside a sign that changes while `VoicePlayer.playing` holds the
 * id of this message. A tap on the bubble hands that id and the link to the player.
 */
import { VoicePlayer } from '@/services/media/voicePlayer'
import { cx } from '@/ui/cx'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import type { BubbleProps } from './bubble'
import { linkOf } from './media'
import { skinOf } from './skin'
import { Speech } from './Speech'
import styles from './VoiceMessage.module.css'

/** Spoken words. A tap plays them, or stops them. */
export const VoiceMessage = observer(function VoiceMessage({ msg, room }: BubbleProps) {
  const { isSelf, msg_id, attr } = msg
  const isPlaying = VoicePlayer.playing === msg_id
  // The peer's bubble gets the white sign only when it has a skin, and the sign is then also given
  // the `turned` class.
  const isWhite = isSelf || skinOf(msg, room) !== null
  const sign = `common/voice${isWhite ? '_white' : ''}${isPlaying ? '_playing' : ''}`
  // Without a link, a tap does not reach the player.
  const toggle = () => linkOf(msg) !== '' && VoicePlayer.toggle(msg_id, linkOf(msg))
  return (
    <Speech
      msg={msg}
      room={room}
      className={cx(styles.voice, isSelf && styles.own)}
      hasMenu={isSelf === true}
      onTap={toggle}
    >
      <img className={cx(isWhite && !isSelf && styles.turned)} src={picture(sign)} alt="" />
      {String(attr.duration ?? '')}&quot;
    </Speech>
  )
})
