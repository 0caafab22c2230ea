import { OWN_VOICE } from '@contract/limits'
import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { VoiceTake } from '../media/voiceTake'
import { voiceGreeting } from './greetingUploads'
import { voiceIntroduction } from './ownMedia'
import { OwnUpload, type Place, takeUploads } from './ownUpload'

/** A voice of the user's own, from its recording until the server has it. It outlives the page and the window. */
export class VoiceRecorder {
  readonly take = new VoiceTake({ ...OWN_VOICE, toast: 'bottom' })
  /** Of the finished take. It begins when that is handed in. */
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
      // A newer take counts.
      if (this.isWaiting || this.take.isRecording) return upload.drop()
      this.upload = upload
      this.take.restore(upload.file, upload.seconds)
    })
  }

  /** There is a take that the server does not have. */
  get isWaiting(): boolean {
    return this.take.file !== null
  }

  /** Drops the take. */
  reRecord(): void {
    this.upload?.drop()
    this.upload = null
    this.take.again()
  }

  /** Hands the take in. True when the server has it. */
  async complete(): Promise<boolean> {
    const { upload } = this
    const isDone = (await upload?.run()) ?? false
    if (isDone && this.upload === upload) this.reRecord()
    return isDone
  }
}

export const introductionRecorder = new VoiceRecorder(voiceIntroduction)
export const greetingRecorder = new VoiceRecorder(voiceGreeting)
