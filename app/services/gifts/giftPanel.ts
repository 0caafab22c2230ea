import type { GiftItem } from '@contract/records/gifts'
import { makeAutoObservable, observableRef } from 'mobx'
import type { SendMsgWayEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { ChatUserInfoData } from '../chat/chatUserInfoData'
import { hasIntimacy } from '../chat/intimacyGate'
import { UserIntimacyModel } from '../chat/peerModels'
import { sendLimits } from '../chat/sendLimits'
import { UserStatusManager } from '../mine/userStatusManager'
import { tellFailure } from '../tellFailure'
import { GiftManager } from './giftManager'
import { GiftTab } from './giftTab'
import { giveGift } from './giving'
import { BLIND_BOX } from './knapsack'

export interface GiftReceiver {
  userId: number
  avatar: string
}

/** What the panel of gifts shows and does. If the panel closes while a gift is being sent, the gift still arrives. */
export class GiftPanel {
  readonly catalogue = new GiftTab({
    title: '礼物',
    items: () => (GiftManager.giftList.length > 0 ? GiftManager.giftList : null),
    load: GiftManager.reGetGiftData,
  })
  readonly knapsack = new GiftTab({
    title: '背包',
    items: () => GiftManager.knapsack,
    load: GiftManager.getKnapsackGift,
  })
  tab = this.catalogue
  /** Grows with every gift that is tapped, and when the panel closes. Answers to earlier taps are then ignored. */
  #taps = 0

  constructor(
    private readonly receiver: GiftReceiver,
    private readonly way: SendMsgWayEnum,
    /** Closes the panel, if the user would rather chat than give an expensive gift. */
    private readonly onLeave: () => void,
  ) {
    makeAutoObservable<this, 'receiver' | 'way' | 'onLeave'>(
      this,
      { receiver: false, way: false, onLeave: false, catalogue: false, knapsack: false, tab: observableRef },
      { autoBind: true },
    )
  }

  get tabs(): GiftTab[] {
    return SystemConfig.isAuditMode ? [this.catalogue] : [this.catalogue, this.knapsack]
  }

  get intimacy(): number {
    return UserIntimacyModel.get(this.receiver.userId)
  }

  start(): void {
    void this.knapsack.load()
    if (!this.catalogue.items) void this.catalogue.load()
    void ChatUserInfoData.onlyGetIntimacy(this.receiver.userId).catch(() => {})
    UserStatusManager.getAccountInfo()
  }

  dispose(): void {
    this.#taps++
  }

  /** Chooses a gift. If the pair lacks the intimacy that the gift needs, a popup says so instead. */
  async choose(gift: GiftItem): Promise<void> {
    const { tab } = this
    const { userId, avatar } = this.receiver
    const limit = gift.limit_intimacy
    const tap = ++this.#taps
    if (gift.id === tab.selected?.id) return
    const isOpen = tab === this.knapsack || SystemConfig.isAuditMode || limit <= this.intimacy
    if (isOpen) return tab.select(gift)
    const isClose = await hasIntimacy(userId, limit).catch(() => false)
    if (tap !== this.#taps) return
    if (isClose) return tab.select(gift)
    await Popup.showRapidWarmingBS({ toUserId: userId, toAvatar: avatar, feature: '该礼物', limit })
  }

  /** Whether a gift is being sent, perhaps since before the panel was opened. */
  get isGiving(): boolean {
    return sendLimits.isSending('Gift')
  }

  /** Gives the chosen gift, unless another one is still being sent, or was bought less than a second ago. */
  async send(): Promise<void> {
    const { tab } = this
    const gift = tab.selected
    if (!gift || !sendLimits.checkMsgTimeLimit('Gift')) return
    tab.select(gift)
    const isOwned = tab === this.knapsack
    const num = !isOwned && gift.gift_type === BLIND_BOX ? 1 : tab.count
    if (!isOwned && gift.gift_type !== BLIND_BOX && num * gift.price > SystemConfig.getOpenGiftRemind) {
      const answer = await Popup.showGiftRemindBS()
      if (answer === 'chat') this.onLeave()
      if (answer !== 'give') return
    }
    const { userId: toUserId } = this.receiver
    await sendLimits.run('Gift', async () => {
      try {
        await giveGift({ gift, num, toUserId, way: this.way, isOwned })
        return !isOwned
      } catch (error) {
        tellFailure(error)
        return false
      }
    })
  }
}
