import type { DramaItem } from '@contract/records/drama'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { byPageNumber, PagedList } from '@/core/pagedList'
import type { DramaRecord } from '@/core/profile'
import { SystemConfig } from '@/core/systemConfig'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { CallManager } from '../call/callManager'
import { Net } from '../net'

export const PAGE_LENGTH = 10

const dramasFrom = (ask: typeof Net.drama) =>
  new PagedList<DramaItem>({
    load: byPageNumber(PAGE_LENGTH, async (page) => (await ask({ page })).list),
    keyOf: ({ id }) => id,
  })

/** The short dramas, those that the user has watched, and the episode that the user has reached in each. */
class DramaService {
  list = dramasFrom(Net.drama)
  history = dramasFrom(Net.dramaHistory)

  constructor() {
    makeAutoObservable(this, { list: observableRef, history: observableRef }, { autoBind: true })
  }

  /** Whether the floating entrance to the dramas is shown: only on chats that nothing covers. */
  get showsEntrance(): boolean {
    if (SystemConfig.isAuditMode || !SystemConfig.isDramaOpen || CallManager.call) return false
    return Navigator.isOnChatDialog && layers.top === layers.topPage && !layers.isPanelOpen
  }

  getDramaLocalRecord(id: number): DramaRecord {
    return Global.profile.dramaRecord?.get(id) ?? { curEpisode: 1 }
  }

  setDramaLocalRecord(id: number, curEpisode: number): void {
    Global.profile.dramaRecord = new Map(Global.profile.dramaRecord).set(id, { curEpisode })
  }

  reset(): void {
    this.list = dramasFrom(Net.drama)
    this.history = dramasFrom(Net.dramaHistory)
  }
}

export const DramaManager = new DramaService()

atLogout(DramaManager.reset)
