import type { TryChatItem } from '@contract/records/match'
import type { TryChatSignal } from '@contract/records/signals'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { Net } from '../net'
import { UserOnlineModel } from './peerModels'

const ENDED = 2

/** The people with whom the user may chat for free for a while. */
class TryChatStore {
  /** Null until it was fetched. */
  tryChatList: TryChatItem[] | null = null
  #request: Promise<void> | null = null

  constructor() {
    makeAutoObservable(this, { tryChatList: observableRef }, { autoBind: true })
  }

  /** Fetches the list where none is held. Signals keep it up to date from then on. */
  async load(): Promise<void> {
    if (this.tryChatList) return
    await (this.#request ??= Net.tryChat()
      .then(({ list }) => {
        UserOnlineModel.parseInfo(list.map(({ id, online }) => [id, online]))
        this.tryChatList = list
      })
      .finally(() => (this.#request = null)))
  }

  remove(userId: number): void {
    if (this.tryChatList?.some(({ id }) => id === userId))
      this.tryChatList = this.tryChatList.filter(({ id }) => id !== userId)
  }

  /** A free chat has begun or ended. Only those that the user has started himself are listed. */
  recvSignal({ type, item, activity_id, to_user_id }: TryChatSignal): void {
    const isOwn = activity_id === Global.profile.id
    const peer = isOwn ? to_user_id : activity_id
    if (type === ENDED) return this.remove(peer)
    if (!isOwn || !item || !this.tryChatList) return
    UserOnlineModel.set(peer, item.online)
    this.tryChatList = [...this.tryChatList.filter(({ id }) => id !== peer), item]
  }

  clear(): void {
    this.#request = null
    this.tryChatList = null
  }
}

export const TryChatData = new TryChatStore()

atLogout(TryChatData.clear)
