import type { AppoRspItem } from '@contract/records/match'
import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { StaleReply } from '@/core/net/failures'
import { UserAccostRecordModel, WallPriceModel } from '../../chat/peerModels'
import { isWallTabChosen } from '../../main/mainTabs'
import { Net } from '../../net'
import { tellFailure } from '../../tellFailure'

/** A batch of women with their videos. The next batch shows others, if there are more. */
export class VideoWall {
  /** Null until the first batch has come. */
  people: AppoRspItem[] | null = null
  /** Whether the last request has failed. */
  hasFailed = false
  /** Grows with each batch, so that the page can tell a new batch from the last. */
  batch = 0
  #asked = 0
  #stop = () => {}

  constructor() {
    makeAutoObservable(this, { people: observableRef }, { autoBind: true })
  }

  /** Loads a batch now, and a new one each time the user comes back to the tab. */
  start(): void {
    void this.refresh()
    this.#stop = reaction(isWallTabChosen, (isChosen) => isChosen && void this.refresh())
  }

  dispose(): void {
    this.#stop()
  }

  /** Loads a new batch. The present one stays on the screen until then. */
  async refresh(): Promise<void> {
    const number = ++this.#asked
    this.hasFailed = false
    try {
      const { list } = await Net.appoList({ page: 1 })
      if (number !== this.#asked) return
      UserAccostRecordModel.parseInfo(list.map(({ id, chat_up }) => [id, chat_up] as const))
      WallPriceModel.parseInfo(list.map(({ id, user_vidp }) => [id, user_vidp] as const))
      this.people = list
      this.batch++
    } catch (error) {
      if (number !== this.#asked) return
      this.hasFailed = !(error instanceof StaleReply)
      if (this.people) tellFailure(error)
    }
  }
}
