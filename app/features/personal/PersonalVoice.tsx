/*
 * Controls one voice recording through the shared `VoicePlayer` and draws the button from the
 * player's state. `owner` marks whose recording the player holds; `isPaused` says something about
 * this button only while `playing` equals that owner.
 */
import { useEffect } from 'react'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import styles from './PersonalVoice.module.css'

interface Props {
  userId: number
  address: string
  seconds: string
}

/** The recorded introduction of the person. Taps start, pause and resume it. */
export const PersonalVoice = observer(function PersonalVoice({ userId, address, seconds }: Props) {
  const owner = `personal_${userId}`
  const isMine = VoicePlayer.playing === owner
  const { isPaused } = VoicePlayer
  // Stops the recording when the button goes away or the person changes. The check leaves the
  // player alone if another owner has taken it over meanwhile.
  useEffect(
    () => () => {
      if (VoicePlayer.playing === owner) VoicePlayer.fprStop()
    },
    [owner],
  )
  const tap = () => {
    if (!isMine) VoicePlayer.fprPlay(owner, address)
    else if (isPaused) VoicePlayer.fprResume()
    else VoicePlayer.fprPause()
  }
  const mark = isPaused ? 'pause' : 'stop'
  return (
    <button
      type="button"
      className={styles.chip}
      aria-label={`${seconds}s 语音介绍`}
      aria-pressed={isMine && !isPaused}
      onClick={tap}
    >
      <span className={styles.mark}>
        <Icon name={isMine ? mark : 'play'} size={12} />
      </span>
      {seconds}s
    </button>
  )
})
