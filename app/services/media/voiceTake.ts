import { makeAutoObservable, observableRef } from 'mobx'
import { Toast } from '@/navigation/toast'
import { AudioPlayer } from '@/platform/audioPlayer'
import { type Recording, startRecording } from '@/platform/voiceRecorder'
import { PermissionManager, PermissionRefused } from '../permissionManager'
import { VoicePlayer } from './voicePlayer'

const PREVIEW = '我们将申请您的麦克风权限以让您可以录制音频'
const PROGRESS = 100

interface Limits {
  /** Whole seconds: a shorter recording is thrown away, and at the longest it stops by itself. */
  shortest: number
  longest: number
}

const two = (value: number) => String(value).padStart(2, '0')

/** A voice that the user records, hears, and records anew until it is good. `dispose` ends microphone and player. */
export class VoiceTake {
  /** The finished recording. */
  file: Blob | null = null
  isRecording = false
  isPlaying = false
  /** How far the recording or its playback has come. */
  seconds = 0
  #recording: Recording | null = null
  /** Grows with every start and stop: a microphone that gets ready late asks whether it is still wanted. */
  #attempt = 0
  #isPaused = false
  #timer = 0
  readonly #player = new AudioPlayer()
  readonly #limits: Limits

  constructor(limits: Limits) {
    this.#limits = limits
    makeAutoObservable(this, { file: observableRef }, { autoBind: true })
  }

  /** "00:07" */
  get time(): string {
    return `${two(Math.floor(this.seconds / 60))}:${two(this.seconds % 60)}`
  }

  /** The one large button: records, stops, plays or pauses, whatever comes next. */
  tap(): Promise<void> | void {
    if (this.file) return this.isPlaying ? this.#pause() : this.#play(this.file)
    return this.isRecording ? this.stop() : this.#start()
  }

  /** Ends the recording. A second call finds nothing to end. */
  async stop(): Promise<void> {
    const recording = this.#recording
    if (!recording) return
    this.#recording = null
    const attempt = ++this.#attempt
    const { file, milliseconds } = await recording.stop()
    if (attempt !== this.#attempt) return
    this.isRecording = false
    const { shortest } = this.#limits
    if (Math.floor(milliseconds / 1000) < shortest) {
      this.seconds = 0
      Toast.show(`请录制${shortest}s以上语音`, 'center')
    } else if (file.size === 0) {
      Toast.show('录制失败', 'center')
    } else {
      this.file = file
      Toast.show('录制完成', 'center')
    }
  }

  /** Throws the recording away. */
  again(): void {
    this.dispose()
    this.file = null
    this.isRecording = this.isPlaying = this.#isPaused = false
    this.seconds = 0
  }

  dispose(): void {
    this.#attempt++
    void this.#recording?.stop()
    this.#recording = null
    clearInterval(this.#timer)
    this.#player.stop()
  }

  async #start(): Promise<void> {
    const attempt = ++this.#attempt
    VoicePlayer.fprStop()
    try {
      await PermissionManager.request('microphone', { previewDesc: PREVIEW })
      if (attempt !== this.#attempt) return
      const recording = await startRecording(this.#progress)
      if (attempt !== this.#attempt) return void recording.stop()
      this.#recording = recording
      this.seconds = 0
      this.isRecording = true
    } catch (error) {
      if (!(error instanceof PermissionRefused)) Toast.show('无法使用录音,请检查麦克风', 'center')
    }
  }

  #progress = (milliseconds: number): void => {
    if (!this.isRecording) return
    this.seconds = Math.floor(milliseconds / 1000)
    if (this.seconds >= this.#limits.longest) void this.stop()
  }

  #play(file: Blob): void {
    if (this.#isPaused) this.#player.resume()
    else {
      const address = URL.createObjectURL(file)
      this.#player.play(address, () => {
        URL.revokeObjectURL(address)
        this.isPlaying = this.#isPaused = false
        clearInterval(this.#timer)
      })
    }
    this.isPlaying = true
    this.#isPaused = false
    this.#timer = window.setInterval(() => (this.seconds = Math.floor(this.#player.position)), PROGRESS)
  }

  #pause(): void {
    this.#player.pause()
    this.isPlaying = false
    this.#isPaused = true
    clearInterval(this.#timer)
  }
}
