import type { GiftItem } from '@contract/records/gifts'
import { makeAutoObservable, observableRef } from 'mobx'
import { Global } from '@/core/global'
import { ChatUserInfoData } from '@/services/chat/chatUserInfoData'
import { GiftManager } from '@/services/gifts/giftManager'
import { UserModel } from '@/services/mine/userModel'
import { Net } from '@/services/net'

interface Received {
  gift: GiftItem
  count: number
}

/** Every gift with how often it was received, the most frequent first. */
export const wallOf = (gifts: GiftItem[], counts: ReadonlyMap<number, number>): Received[] =>
  gifts.map((gift) => ({ gift, count: counts.get(gift.id) ?? 0 })).sort((a, b) => b.count - a.count)

/** The gifts that one user has received. */
export class GiftWallState {
  wall: Received[] | null = null
  /** The number of received gifts, including those that are no longer in the catalogue. */
  total = 0
  hasFailed = false

  constructor(private readonly userId: number) {
    makeAutoObservable<this, 'userId'>(this, { userId: false, wall: observableRef }, { autoBind: true })
  }

  get owner(): { nickname: string; avatar: string } | null {
    const { userInfo } = UserModel
    if (this.userId !== Global.profile.id) return ChatUserInfoData.card(this.userId)
    return userInfo && { nickname: userInfo.nickname, avatar: userInfo.original_avatar }
  }

  start(): void {
    void this.load()
  }

  async load(): Promise<void> {
    this.hasFailed = false
    try {
      const [gifts, { list }] = await Promise.all([
        GiftManager.reGetGiftDataNewAdr(),
        Net.getGiftWall({ id: this.userId }),
        this.owner ?? ChatUserInfoData.load(this.userId),
      ])
      this.total = [...list.values()].reduce((sum, count) => sum + count, 0)
      this.wall = wallOf(gifts, list)
    } catch {
      this.hasFailed = true // the page says so
    }
  }
}
