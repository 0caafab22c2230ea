import { OWN_VOICE } from '@contract/limits'
import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { VoiceTake } from '../media/voiceTake'
import { voiceGreeting } from './greetingUploads'
import { voiceIntroduction } from './ownMedia'
import { OwnUpload, type Place, takeUploads } from './ownUpload'

/** A voice introduction or greeting that the server does not have yet. It is kept when the page or window closes. */
export class VoiceRecorder {
  readonly take = new VoiceTake({ ...OWN_VOICE, toast: 'bottom' })
  /** The upload of the finished recording. `complete` starts it. */
  upload: OwnUpload | null = null

  constructor(to: Place) {
    makeAutoObservable(this, { take: false, upload: observableRef }, { autoBind: true })
    atLogout(this.reRecord)
    reaction(
      () => this.take.file,
      (file) => {
        if (file && file !== this.upload?.file) this.upload = new OwnUpload(file, this.take.seconds, to)
      },
    )
    takeUploads(to, (upload) => {
      // `upload` was left by an earlier window. If the user has recorded again since, it is dropped.
      if (this.isWaiting || this.take.isRecording) return upload.drop()
      this.upload = upload
      this.take.restore(upload.file, upload.seconds)
    })
  }

  /** Whether there is a finished recording that the server does not have yet. */
  get isWaiting(): boolean {
    return this.take.file !== null
  }

  /** Throws the recording away. */
  reRecord(): void {
    this.upload?.drop()
    this.upload = null
    this.take.again()
  }

  /** Uploads the recording. True if the server has it. */
  async complete(): Promise<boolean> {
    const { upload } = this
    const isDone = (await upload?.run()) ?? false
    if (isDone && this.upload === upload) this.reRecord()
    return isDone
  }
}

export const introductionRecorder = new VoiceRecorder(voiceIntroduction)
export const greetingRecorder = new VoiceRecorder(voiceGreeting)
