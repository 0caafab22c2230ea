import type { NotifyUnreadRsp } from '@contract/records/user'
import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'

const nothing: NotifyUnreadRsp = { call: 0, visit: 0, follow: 0, dynamic_num: 0 }

/** What has happened since the user last looked: unanswered calls, visitors, followers, answers to posts. */
class NotifyUnreadStore {
  call = 0
  visit = 0
  follow = 0
  dynamic_num = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  parseInfo(counters: NotifyUnreadRsp): void {
    Object.assign(this, counters)
  }

  /** The user has looked. */
  reset(counter: keyof NotifyUnreadRsp): void {
    this[counter] = 0
  }
}

export const NotifyUnreadModel = new NotifyUnreadStore()

atLogout(() => NotifyUnreadModel.parseInfo(nothing))
