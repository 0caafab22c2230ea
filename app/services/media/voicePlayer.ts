import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import { Toast } from '@/navigation/toast'
import { AudioPlayer } from '@/platform/audioPlayer'
import { COSManager } from './cosManager'

/** Plays voices, one at a time in the whole app. Each has an owner: a name for the message or person it belongs to. */
class VoicePlayerService {
  /** The owner of the voice that is playing or paused; null if there is none. */
  playing: string | null = null
  /** The owner of the voice that was played last. Unlike `playing`, this stays when the voice has ended. */
  latest: string | null = null
  isPaused = false
  /** Seconds played of the last voice. */
  position = 0
  readonly #player = new AudioPlayer()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  fprPlay(owner: string, address: string): void {
    this.playing = this.latest = owner
    this.isPaused = false
    this.position = 0
    const ended = (isComplete: boolean) => {
      this.playing = null
      if (!isComplete) Toast.show('语音播放失败', 'center')
    }
    const onTime = (seconds: number) => void (this.position = seconds)
    this.#player.play(COSManager.cosAuth(address), ended, { onTime })
  }

  fprPause(): void {
    this.#player.pause()
    this.isPaused = true
  }

  fprResume(): void {
    this.#player.resume()
    this.isPaused = false
  }

  fprStop(): void {
    this.#player.stop()
    this.playing = null
    this.isPaused = false
  }

  /** A tap on a voice: plays it, or stops it if it is playing. */
  toggle(owner: string, address: string): void {
    if (this.playing === owner) this.fprStop()
    else this.fprPlay(owner, address)
  }
}

export const VoicePlayer = new VoicePlayerService()

atLogout(VoicePlayer.fprStop)
