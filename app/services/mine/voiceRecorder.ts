import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Toast } from '@/navigation/toast'
import { type Recording, startRecording } from '@/platform/voiceRecorder'
import { VoicePlayer } from '../media/voicePlayer'
import { PermissionManager, PermissionRefused } from '../permissionManager'
import { voiceIntroduction } from './ownMedia'
import { type Destination, OwnUpload } from './ownUpload'
import { SayHelloVoiceData } from './sayHelloData'

const SECOND = 1000
const SHORTEST = 6
export const LONGEST = 30
const previewDesc = '我们将申请您的麦克风权限以让您可以录制音频'

/** Records, plays and hands in one take of 6 to 30 seconds. A take that is done outlives the page that shows it. */
export class VoiceRecorder {
  /** Of the take, or of what is being recorded. */
  milliseconds = 0
  take: OwnUpload | null = null
  recording: Recording | null = null
  #isStarting = false
  /** Names the present recording; a recorder that gets ready for an earlier one is not wanted any more. */
  #attempt = 0
  readonly #to: Destination

  constructor(to: Destination) {
    this.#to = to
    makeAutoObservable(this, { take: observableRef, recording: observableRef }, { autoBind: true })
    atLogout(() => {
      this.leave()
      this.reRecord()
    })
  }

  get isPlaying(): boolean {
    return this.#isHeard && !VoicePlayer.isPaused
  }

  get #isHeard(): boolean {
    return this.take !== null && VoicePlayer.playing === this.#owner(this.take)
  }

  /** The round button: records and stops, then plays and pauses. */
  async mainBtnClick(): Promise<void> {
    if (this.take) this.#playOrPause(this.take)
    else if (this.recording) await this.stopRecord()
    else await this.#record()
  }

  /** Ends the recording, once: whoever comes second finds none. */
  async stopRecord(): Promise<void> {
    const { recording } = this
    if (!recording) return
    this.recording = null
    const attempt = this.#attempt
    const { file, milliseconds } = await recording.stop()
    if (attempt !== this.#attempt) return
    const seconds = Math.min(LONGEST, Math.floor(milliseconds / SECOND))
    this.milliseconds = seconds < SHORTEST ? 0 : Math.min(LONGEST * SECOND, milliseconds)
    if (seconds < SHORTEST) return Toast.show('请录制6s以上语音', 'bottom')
    if (file.size === 0) return Toast.show('录音失败,请重新录制', 'bottom')
    this.take = new OwnUpload(file, seconds, this.#to)
    Toast.show('录制完成', 'bottom')
  }

  /** Drops the take. */
  reRecord(): void {
    if (this.#isHeard) VoicePlayer.fprStop()
    this.take?.drop()
    this.take = null
    this.milliseconds = 0
  }

  /** Hands the take in. True when the server has it. */
  async complete(): Promise<boolean> {
    const { take } = this
    const isDone = (await take?.run()) ?? false
    if (isDone && this.take === take) this.reRecord()
    return isDone
  }

  /** The page closes: nothing records or plays any more. */
  leave(): void {
    this.#attempt++
    this.#isStarting = false
    if (this.#isHeard) VoicePlayer.fprStop()
    if (this.recording) this.milliseconds = 0
    void this.recording?.stop()
    this.recording = null
  }

  async #record(): Promise<void> {
    if (this.#isStarting) return
    const attempt = ++this.#attempt
    this.#isStarting = true
    VoicePlayer.fprStop()
    try {
      await PermissionManager.request('microphone', { previewDesc })
      if (attempt !== this.#attempt) return
      const recording = await startRecording((milliseconds) => this.#advance(attempt, milliseconds))
      if (attempt === this.#attempt) this.recording = recording
      else void recording.stop()
    } catch (error) {
      if (!(error instanceof PermissionRefused)) Toast.show('无法使用录音,请检查麦克风', 'center')
    } finally {
      if (attempt === this.#attempt) this.#isStarting = false
    }
  }

  #advance(attempt: number, milliseconds: number): void {
    if (attempt !== this.#attempt || !this.recording) return
    this.milliseconds = milliseconds
    if (milliseconds >= LONGEST * SECOND) void this.stopRecord()
  }

  #playOrPause(take: OwnUpload): void {
    if (!this.#isHeard) VoicePlayer.fprPlay(this.#owner(take), take.preview)
    else if (VoicePlayer.isPaused) VoicePlayer.fprResume()
    else VoicePlayer.fprPause()
  }

  #owner = ({ id }: OwnUpload) => `take_${id}`
}

export const introductionRecorder = new VoiceRecorder(voiceIntroduction)
export const greetingRecorder = new VoiceRecorder(SayHelloVoiceData.destination('VOICE', 'USER_VOICE'))
