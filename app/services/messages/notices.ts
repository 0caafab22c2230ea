import type { MyOnlineNotice } from '@contract/records/im'
import type { OnlineNoticeSignal } from '@contract/records/signals'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { Presence } from '../chat/presence'
import {
  type FeedNotice,
  originMsgDataToDynamicNotifyData,
  originMsgDataToNotifyData,
  type SystemNotice,
} from '../im/convert'
import { MessageList } from '../im/messageList'

const systemNotices = () =>
  new MessageList<SystemNotice>({
    peer: () => SystemConfig.getNotifyAccount,
    pageLength: 20,
    read: originMsgDataToNotifyData,
  })

const feedNotices = () =>
  new MessageList<FeedNotice>({
    peer: () => SystemConfig.getDynamicAccount,
    pageLength: 15,
    read: originMsgDataToDynamicNotifyData,
  })

/** The notices for the user: those of the system, reactions to the user's posts, and people who have come online. */
class NoticeStore {
  systemNotifyList = systemNotices()
  dynamicNotifyList = feedNotices()
  /** Which people have come online since the app was opened, the newest first. */
  onlineNoticeList: MyOnlineNotice[] = []

  constructor() {
    makeAutoObservable(
      this,
      { systemNotifyList: observableRef, dynamicNotifyList: observableRef, onlineNoticeList: observableRef },
      { autoBind: true },
    )
  }

  addOnlineNotice({ relation, nickname }: OnlineNoticeSignal): void {
    const idList = relation[String(Global.profile.id)]
    if (!idList) return
    Presence.heardFrom(idList)
    const nameList = idList.map((id) => nickname[id] ?? '')
    const noticeTime = new Date().toISOString()
    this.onlineNoticeList = [{ noticeTime, idList, nameList }, ...this.onlineNoticeList]
  }

  clear(): void {
    this.systemNotifyList = systemNotices()
    this.dynamicNotifyList = feedNotices()
    this.onlineNoticeList = []
  }
}

export const Notices = new NoticeStore()

atLogout(Notices.clear)
