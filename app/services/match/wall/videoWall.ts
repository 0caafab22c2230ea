import type { AppoRspItem } from '@contract/records/match'
import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { StaleReply } from '@/core/net/failures'
import { UserAccostRecordModel, WallPriceModel } from '../../chat/peerModels'
import { isWallTabChosen } from '../../main/mainTabs'
import { Net } from '../../net'
import { tellFailure } from '../../tellFailure'

/** Some women with their videos. Each time the server is asked, it sends others. */
export class VideoWall {
  /** Null until the first batch has come. */
  people: AppoRspItem[] | null = null
  /** The last try to get some has failed. */
  hasFailed = false
  /** Counts the batches. */
  batch = 0
  #asked = 0
  #stop = () => {}

  constructor() {
    makeAutoObservable(this, { people: observableRef }, { autoBind: true })
  }

  /** Whoever comes back to the tab sees others. */
  start(): void {
    void this.refresh()
    this.#stop = reaction(isWallTabChosen, (isChosen) => isChosen && void this.refresh())
  }

  dispose(): void {
    this.#stop()
  }

  /** Those on the screen stay until others have come. */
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
