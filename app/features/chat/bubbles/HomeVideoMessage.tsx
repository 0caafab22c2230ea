import type { MouseEvent } from 'react'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import type { BubbleProps } from './bubble'
import styles from './HomeVideoMessage.module.css'
import { view } from './media'

interface Media {
  resource?: string
  /** The cover of a video, or the length of a voice recording in seconds. */
  cover_resource?: string
  size?: string
}

/** Introduces the peer with the video of the profile, and a small bar that plays the peer's voice. */
export const HomeVideoMessage = observer(function HomeVideoMessage({ msg }: BubbleProps) {
  const { home_video, voice } = msg.attr as { home_video?: Media[]; voice?: Media[] }
  const { resource: url, cover_resource: cover, size } = home_video?.[0] ?? {}
  const { resource: address, cover_resource: seconds } = voice?.[0] ?? {}
  const isPlaying = VoicePlayer.playing === msg.msg_id
  const watch = () => {
    VoicePlayer.fprStop()
    view({ url, cover, size })
  }
  const toggle = (event: MouseEvent) => {
    event.stopPropagation()
    if (address) VoicePlayer.toggle(msg.msg_id, address)
  }
  return (
    <div className={styles.card} onClick={watch}>
      <KivImg url={cover ?? ''} />
      <span className={styles.play}>
        <Icon name="play_circle" size={50} />
      </span>
      {address && (
        <button type="button" className={styles.voice} onClick={toggle}>
          <img src={picture(`system/white_voice_bar${isPlaying ? '_playing' : ''}`)} alt="" />
          {seconds}s
        </button>
      )}
    </div>
  )
})
