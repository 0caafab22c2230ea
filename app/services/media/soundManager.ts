import { Global } from '@/core/global'
import { AudioPlayer } from '@/platform/audioPlayer'
import { onNextTap } from '@/platform/nextTap'

const player = new AudioPlayer()
const ringer = new AudioPlayer()
let stopWaiting = () => {}

const isPermitted = () => Global.profile.msgVoicePermit !== false

/** The app's own sounds. */
export const SoundManager = {
  /** Plays the sound of a banner for a new message or notice. */
  playMsg(): void {
    if (isPermitted()) player.play('/res/sound/msg.mp3', () => {})
  },

  /** Plays the ringtone until `stopRing`. `onBlocked` gets true while the browser waits for a tap before it plays. */
  playRing(onBlocked: (isBlocked: boolean) => void): void {
    if (!isPermitted()) return
    const ring = () => {
      onBlocked(false)
      ringer.play('/res/sound/ring.mp3', blocked, { loop: true })
    }
    const blocked = () => {
      onBlocked(true)
      stopWaiting = onNextTap(ring)
    }
    ring()
  },

  stopRing(): void {
    stopWaiting()
    ringer.stop()
  },
}
