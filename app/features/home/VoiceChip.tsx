import type { MouseEvent } from 'react'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './VoiceChip.module.css'

interface Props {
  /** The id of the speaker. */
  owner: string
  address: string
  seconds: number
}

/** A voice introduction. A tap plays it, or stops it. */
export const VoiceChip = observer(function VoiceChip({ owner, address, seconds }: Props) {
  const isPlaying = VoicePlayer.playing === owner
  const toggle = (event: MouseEvent) => {
    event.stopPropagation()
    VoicePlayer.toggle(owner, address)
  }
  return (
    <button
      type="button"
      className={styles.chip}
      aria-label={`${seconds}s 语音介绍`}
      aria-pressed={isPlaying}
      onClick={toggle}
    >
      <img src={picture(isPlaying ? 'system/voice_bar_playing' : 'system/voice_bar')} alt="" />
      {seconds}s
    </button>
  )
})
