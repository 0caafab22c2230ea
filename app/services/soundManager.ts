import { Global } from '@/core/global'
import { AudioPlayer } from '@/platform/audioPlayer'

const player = new AudioPlayer()

/** The app's own sounds. */
export const SoundManager = {
  /** A message has come in. */
  playMsg(): void {
    if (Global.profile.msgVoicePermit !== false) player.play('/res/sound/msg.mp3', () => {})
  },
}
