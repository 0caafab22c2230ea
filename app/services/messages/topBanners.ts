import { MessageKind } from '@contract/codes'
import type { IMChatDialogInfo } from '@contract/records/im'
import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { parseTime } from '@/core/time'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { ChatStore } from '../im/chatStore'
import type { ChatMessage, SystemNotice } from '../im/convert'
import { isOnMessageTab } from '../main/mainTabs'
import { SoundManager } from '../media/soundManager'
import { DialogInfos } from '../chat/dialogInfos'

type TopBanner =
  | { kind: 'chat'; message: ChatMessage; sender: IMChatDialogInfo }
  | { kind: 'system'; notice: SystemNotice }

const TOO_OLD = 60_000
const PAUSE_PER_SENDER = 10_000

const isPermitted = () => Global.profile.topMsgTipPermit !== false

const isRecent = (message: ChatMessage, now = Date.now()) =>
  now - (parseTime(message.create_time)?.getTime() ?? now) <= TOO_OLD

/** The banners that slide over every page: one at a time, the others wait. */
class TopBannerQueue {
  /** Whose turn it is. */
  current: TopBanner | null = null
  #messages: ChatMessage[] = []
  #notices: SystemNotice[] = []
  /** When each sender last got a banner. */
  #shown = new Map<number, number>()
  /** It is the turn of a banner, or its sender is being asked for. */
  #isBusy = false

  constructor() {
    makeAutoObservable(this, { current: observableRef }, { autoBind: true })
  }

  /** It waits while the user is in a call or before the camera, and leads past no popup that has to be answered. */
  get shown(): TopBanner | null {
    return Navigator.isOnAir || layers.open.some(({ isHeld }) => isHeld) ? null : this.current
  }

  showTopMsg(message: ChatMessage, now = Date.now()): void {
    if (!isPermitted() || SystemConfig.isAuditMode || !this.#canShowMsg) return
    if (message.isSelf || message.message_type === MessageKind.NOTICE || !isRecent(message, now)) return
    if (now - (this.#shown.get(message.send_user_id) ?? -Infinity) < PAUSE_PER_SENDER) return
    this.#shown.set(message.send_user_id, now)
    this.#messages.push(message)
    if (!this.#isBusy) void this.#next('chat')
  }

  showTopSysMsg(notice: SystemNotice): void {
    if (!isPermitted()) return
    this.#notices.push(notice)
    if (!this.#isBusy) void this.#next('system')
  }

  /** The banner has left the screen. */
  done(): void {
    const kind = this.current?.kind ?? 'chat'
    this.current = null
    void this.#next(kind)
  }

  /** A chat has opened: its page is not covered. */
  chatOpened(): void {
    if (this.current?.kind === 'chat') this.done()
  }

  clear(): void {
    this.current = null
    this.#messages = []
    this.#notices = []
    this.#shown.clear()
    this.#isBusy = false
  }

  /** Whoever chats, or sees his conversations, needs no banner. */
  get #canShowMsg(): boolean {
    return !ChatStore.isChatting && !isOnMessageTab()
  }

  /** Shows what waits, the kind that was just shown first. */
  async #next(kind: TopBanner['kind']): Promise<void> {
    // After a long call nobody wants to hear of all that came meanwhile, one after the other.
    this.#messages = this.#canShowMsg ? this.#messages.filter((message) => isRecent(message)) : []
    const notice = kind === 'system' || this.#messages.length === 0 ? this.#notices.shift() : undefined
    const message = notice ? undefined : this.#messages.shift()
    this.#isBusy = notice !== undefined || message !== undefined
    if (notice) this.current = { kind: 'system', notice }
    if (!message) return
    const queue = this.#messages
    const sender = await DialogInfos.get(message.send_user_id)
    // It has been cleared meanwhile.
    if (queue !== this.#messages) return
    if (sender && this.#canShowMsg) this.current = { kind: 'chat', message, sender }
    else void this.#next('chat')
  }
}

export const TopBanners = new TopBannerQueue()

reaction(
  () => TopBanners.shown,
  (banner) => banner && SoundManager.playMsg(),
)
atLogout(TopBanners.clear)
