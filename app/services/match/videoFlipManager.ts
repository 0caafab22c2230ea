import type { VideoFlipPushSignal } from '@contract/records/signals'
import { makeAutoObservable } from 'mobx'
import { Net } from '../net'
import { GrabChatManager } from './grabChatManager'
import { Search } from './search'
import { tellCallFailure } from '../call/tellCallFailure'

const RINGS_FOR = 21_000

interface DialOut {
  /** The women whom the server has offered, and the price of a call. */
  offer: VideoFlipPushSignal
  /** The ids of the women who are called. */
  ids: number[]
}

/** The dial-out: a man calls several women at the same time, and the first who answers gets the call. */
class VideoFlipManagerService {
  readonly #search = new Search<DialOut>({
    start: ({ ids }, options) => Net.videoFlipCall({ to_user_ids: ids.join(',') }, options),
    heartbeat: () => Net.videoFlipHeartBeat(),
    close: (_, options) => Net.closeVideoFlip(undefined, options),
    onRefusal: tellCallFailure,
    lasts: RINGS_FOR,
  })

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The running dial-out, set as soon as the man starts it; null if there is none. */
  get dialOut(): DialOut | null {
    return this.#search.target
  }

  get isCalling(): boolean {
    return this.dialOut !== null
  }

  /** Calls the women with these ids. Fails if the server does not start the dial-out. */
  async call(offer: VideoFlipPushSignal, ids: number[]): Promise<void> {
    if (this.isCalling) return
    GrabChatManager.end()
    await this.#search.start({ offer, ids })
  }

  end(): void {
    this.#search.end()
  }
}

export const VideoFlipManager = new VideoFlipManagerService()
