import { makeAutoObservable, observableRef } from 'mobx'
import type { ToastType } from '@/core/hooks'
import { Declined } from '@/core/net/failures'
import { secondToMS } from '@/core/timeTexts'
import { Toast } from '@/navigation/toast'
import { type Recording, startRecording } from '@/platform/voiceRecorder'
import { PermissionManager } from '../permissionManager'
import { VoicePlayer } from './voicePlayer'

const PREVIEW = '我们将申请您的麦克风权限以让您可以录制音频'
const SECOND = 1000

interface Options {
  /** In seconds. A shorter recording is thrown away, and at `longest` the recording stops by itself. */
  shortest: number
  longest: number
  /** The position of the toasts that say whether the recording has worked. */
  toast?: ToastType
}

/**
 * A voice that the user records, plays, and records again until it is good. `dispose` throws the recording away, and
 * stops microphone and player.
 */
export class VoiceTake {
  static #count = 0
  /** The finished recording. */
  file: Blob | null = null
  isRecording = false
  /** The length of the recording, also while it is running. */
  milliseconds = 0
  #recording: Recording | null = null
  /** Grows with every start and stop. If it has grown when the microphone is ready, the recording is not wanted. */
  #attempt = 0
  #address = ''
  readonly #owner = `take_${++VoiceTake.#count}`
  readonly #options: Options

  constructor(options: Options) {
    this.#options = options
    makeAutoObservable(this, { file: observableRef }, { autoBind: true })
  }

  get isPlaying(): boolean {
    return this.#isHeard && !VoicePlayer.isPaused
  }

  /** The length of the recording in whole seconds. */
  get seconds(): number {
    return Math.min(this.#options.longest, Math.floor(this.milliseconds / SECOND))
  }

  /** The length, or the position while the recording is played, as "00:07". */
  get time(): string {
    return secondToMS(this.#isHeard ? Math.floor(VoicePlayer.position) : this.seconds)
  }

  get #isHeard(): boolean {
    return VoicePlayer.playing === this.#owner
  }

  /**
   * A tap on the large button: starts or ends a recording, or plays or pauses the finished one. True if a recording has
   * begun or ended.
   */
  async tap(): Promise<boolean> {
    const { file, isRecording } = this
    if (file) this.#playOrPause(file)
    else await (isRecording ? this.stop() : this.#start())
    return this.isRecording !== isRecording
  }

  /** Ends the recording, and keeps it if it is long enough. Does nothing if none is running. */
  async stop(): Promise<void> {
    const recording = this.#recording
    if (!recording) return
    this.#recording = null
    const attempt = ++this.#attempt
    const { file, milliseconds } = await recording.stop()
    if (attempt !== this.#attempt) return
    this.isRecording = false
    this.milliseconds = milliseconds
    const { shortest, toast = 'center' } = this.#options
    const isLongEnough = this.seconds >= shortest
    if (isLongEnough && file.size > 0) {
      this.file = file
      Toast.show('录制完成', toast)
    } else {
      this.milliseconds = 0
      Toast.show(isLongEnough ? '录制失败' : `请录制${shortest}s以上语音`, toast)
    }
  }

  /** Takes over a recording from an earlier window. */
  restore(file: Blob, seconds: number): void {
    this.again()
    this.file = file
    this.milliseconds = seconds * SECOND
  }

  /** Throws the recording away. */
  again(): void {
    this.rest()
    URL.revokeObjectURL(this.#address)
    this.#address = ''
    this.file = null
    this.milliseconds = 0
  }

  /** Stops recording and playing. An unfinished recording is lost, a finished one stays. */
  rest(): void {
    this.#attempt++
    void this.#recording?.stop()
    this.#recording = null
    if (this.isRecording) this.milliseconds = 0
    this.isRecording = false
    if (this.#isHeard) VoicePlayer.fprStop()
  }

  /**
   * Runs when the page closes or is covered, for example by a call. Stops recording and playing, and keeps an
   * unfinished recording if it is long enough.
   */
  leave(): void {
    if (this.isRecording && this.seconds >= this.#options.shortest) void this.stop()
    else this.rest()
  }

  dispose(): void {
    this.again()
  }

  async #start(): Promise<void> {
    const attempt = ++this.#attempt
    VoicePlayer.fprStop()
    try {
      await PermissionManager.request('microphone', { previewDesc: PREVIEW })
      if (attempt !== this.#attempt) return
      const recording = await startRecording(this.#progress, this.stop)
      if (attempt !== this.#attempt) return void recording.stop()
      this.#recording = recording
      this.milliseconds = 0
      this.isRecording = true
    } catch (error) {
      if (!(error instanceof Declined)) Toast.show('无法使用录音,请检查麦克风', 'center')
    }
  }

  #progress = (milliseconds: number): void => {
    if (!this.#recording) return
    this.milliseconds = milliseconds
    if (this.seconds >= this.#options.longest) void this.stop()
  }

  #playOrPause(file: Blob): void {
    this.#address ||= URL.createObjectURL(file)
    if (!this.#isHeard) VoicePlayer.fprPlay(this.#owner, this.#address)
    else if (VoicePlayer.isPaused) VoicePlayer.fprResume()
    else VoicePlayer.fprPause()
  }
}
