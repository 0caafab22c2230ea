import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { VoiceTake } from '../media/voiceTake'
import { voiceGreeting } from './greetingUploads'
import { voiceIntroduction } from './ownMedia'
import { type Destination, OwnUpload } from './ownUpload'

export const LONGEST = 30

/** A voice of the user's own, from its recording until the server has it. It outlives the page that shows it. */
export class VoiceRecorder {
  readonly take = new VoiceTake({ shortest: 6, longest: LONGEST, toast: 'bottom' })
  /** Set once the take has been handed in. */
  upload: OwnUpload | null = null
  readonly #to: Destination

  constructor(to: Destination) {
    this.#to = to
    makeAutoObservable(this, { take: false, upload: observableRef }, { autoBind: true })
    atLogout(this.reRecord)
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
    const { file, seconds } = this.take
    if (!file) return false
    const upload = (this.upload ??= new OwnUpload(file, seconds, this.#to))
    const isDone = await upload.run()
    if (isDone && this.upload === upload) this.reRecord()
    return isDone
  }
}

export const introductionRecorder = new VoiceRecorder(voiceIntroduction)
export const greetingRecorder = new VoiceRecorder(voiceGreeting)
