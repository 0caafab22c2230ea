import type { AppoRankRspItem } from '@contract/records/signals'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'

const SHOWN = 20

/** The news of the wall: pairs who have just begun a video call. One line is shown at a time, in turn. */
class WallNewsStore {
  rankList: AppoRankRspItem[] = []
  /** Empty until there is news. */
  line = ''
  #next = 0

  constructor() {
    makeAutoObservable(this, { rankList: observableRef }, { autoBind: true })
    atLogout(this.clear)
  }

  setPushRank(entry: AppoRankRspItem): void {
    const list = [entry, ...this.rankList]
    this.rankList = list.length > SHOWN + 1 ? list.slice(0, SHOWN) : list
    this.playNextRank()
  }

  playNextRank(): void {
    if (this.rankList.length === 0) return
    if (this.#next >= Math.min(this.rankList.length, SHOWN)) this.#next = 0
    const { nickname, to_nickname } = this.rankList[this.#next++]
    this.line = `【${nickname}】与【${to_nickname}】接通了视频聊天`
  }

  clear(): void {
    this.rankList = []
    this.line = ''
    this.#next = 0
  }
}

export const WallNews = new WallNewsStore()
