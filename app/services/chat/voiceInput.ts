import { LONGEST_VOICE } from '@contract/limits'
import { makeAutoObservable, observableRef } from 'mobx'
import { Toast } from '@/navigation/toast'
import { type Recording, startRecording } from '@/platform/voiceRecorder'
import { PermissionManager, PermissionRefused } from '../permissionManager'
import { VoicePlayer } from '../media/voicePlayer'

const COUNTDOWN = 10
const PREVIEW = '我们将申请您的麦克风权限以让您可以录制语音'

/** How much of the volume picture is visible, from 0.1 to 1. */
export const volumeLevel = (decibels: number): number =>
  Math.min(1, Math.max(0.1, ((decibels - 10) / 70) * 1.1))

const tellMissing = () => Toast.show('无法使用录音,请检查麦克风', 'center')

/** The button that records as long as it is held. */
export class VoiceInput {
  isPressed = false
  /** Null until the recorder is ready. Nothing is recorded before that. */
  recording: Recording | null = null
  /** Whether the finger has moved away from the button: letting go then cancels the recording. */
  isAway = false
  level = 0.1
  /** Whole seconds recorded. */
  seconds = 0
  /** The user has been asked for the microphone. */
  #isAsked = false
  /** Changes when a press begins or ends, so that a recorder which is ready too late is stopped. */
  #press = 0
  readonly #send: (file: Blob, seconds: number) => void

  constructor(send: (file: Blob, seconds: number) => void) {
    this.#send = send
    makeAutoObservable(this, { recording: observableRef }, { autoBind: true })
  }

  get secondsLeft(): number {
    return LONGEST_VOICE - this.seconds
  }

  get showsCountdown(): boolean {
    return this.secondsLeft <= COUNTDOWN
  }

  /** Asks for the microphone at the first touch of the button. Nothing is recorded before the user has answered. */
  async touch(): Promise<void> {
    if (this.#isAsked) return
    await PermissionManager.request('microphone', { previewDesc: PREVIEW }).catch(() => {})
    this.#isAsked = true
  }

  /** Starts the recording, after a long press on the button. */
  async press(): Promise<void> {
    if (!this.#isAsked || this.isPressed) return
    const press = ++this.#press
    this.isPressed = true
    this.seconds = 0
    VoicePlayer.fprStop()
    try {
      await PermissionManager.request('microphone')
      const recording = await startRecording(this.#progress, this.#lose)
      // If the finger has left the button before the recorder was ready, the recorder is stopped.
      if (press === this.#press) this.recording = recording
      else void recording.stop()
    } catch (error) {
      if (press === this.#press) this.cancel()
      if (!(error instanceof PermissionRefused)) tellMissing()
    }
  }

  /** Stores whether the finger has moved away from the button. Letting go then cancels the recording. */
  slide(isAway: boolean): void {
    this.isAway = this.isPressed && isAway
  }

  release(): void {
    void this.#finish(!this.isAway)
  }

  /** Ends the recording without sending it. */
  cancel(): void {
    void this.#finish(false)
  }

  #progress = (milliseconds: number, decibels: number): void => {
    this.level = volumeLevel(decibels)
    this.seconds = Math.floor(milliseconds / 1000)
    if (this.secondsLeft <= 0) this.release()
  }

  #lose = (): void => {
    if (!this.isPressed) return
    this.cancel()
    tellMissing()
  }

  async #finish(isWanted: boolean): Promise<void> {
    if (!this.isPressed) return
    const { recording } = this
    this.#press++
    this.recording = null
    this.isPressed = this.isAway = false
    const sound = await recording?.stop()
    if (!isWanted) return
    const seconds = Math.min(LONGEST_VOICE, Math.floor((sound?.milliseconds ?? 0) / 1000))
    if (sound && seconds >= 1) this.#send(sound.file, seconds)
    else Toast.show('说话时间太短')
  }
}
