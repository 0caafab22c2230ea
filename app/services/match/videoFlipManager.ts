import type { VideoFlipPushSignal } from '@contract/records/signals'
import { makeAutoObservable } from 'mobx'
import { Net } from '../net'
import { GrabChatManager } from './grabChatManager'
import { Search } from './search'
import { tellMatchFailure } from './tellMatchFailure'

const RINGS_FOR = 21_000

interface DialOut {
  /** Whom the server has offered, and what a call costs. */
  offer: VideoFlipPushSignal
  /** Who is rung. */
  ids: number[]
}

/** A man rings several women at once; the first who answers gets the call. */
class VideoFlipManagerService {
  readonly #search = new Search<DialOut>({
    start: ({ ids }, options) => Net.videoFlipCall({ to_user_ids: ids.join(',') }, options),
    heartbeat: () => Net.videoFlipHeartBeat(),
    close: (_, options) => Net.closeVideoFlip(undefined, options),
    onRefusal: tellMatchFailure,
    lasts: RINGS_FOR,
  })

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The dial-out that runs, from the tap on. */
  get dialOut(): DialOut | null {
    return this.#search.target
  }

  get isCalling(): boolean {
    return this.dialOut !== null
  }

  /** Fails when the server does not ring anybody. */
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
