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

/** The banners for new messages and notices, at the top of the screen: one at a time, the others wait. */
class TopBannerQueue {
  /** The banner to show now. While it has to wait, `shown` is null. */
  current: TopBanner | null = null
  #messages: ChatMessage[] = []
  #notices: SystemNotice[] = []
  /** By sender, the time at which a banner was last queued. */
  #shown = new Map<number, number>()
  /** The message that gets the next banner, while the record of its sender is being loaded. */
  #loading: ChatMessage | null = null

  constructor() {
    makeAutoObservable(this, { current: observableRef }, { autoBind: true })
  }

  /**
   * The banner on the screen. Null while the call page, the camera, or a popup that has to be answered is open, and
   * while a voice is being recorded: a tap on the banner would leave them, so it waits.
   */
  get shown(): TopBanner | null {
    // After a call over the message tab, this banner must not sound before `messagesSeen` removes it.
    if (this.current?.kind === 'chat' && isOnMessageTab()) return null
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

  /** Runs when the banner has left the screen. Shows the next one. */
  done(): void {
    const kind = this.current?.kind ?? 'chat'
    this.current = null
    void this.#next(kind)
  }

  /** The user has opened a chat or the message tab: the messages that have come so far get no banner any more. */
  messagesSeen(): void {
    this.#drop(() => true)
  }

  /** The sender has revoked this message: it gets no banner any more. */
  revoked(msgId: string): void {
    this.#drop(({ msg_id }) => msg_id === msgId)
  }

  clear(): void {
    this.current = null
    this.#messages = []
    this.#notices = []
    this.#shown.clear()
    this.#loading = null
  }

  get #isBusy(): boolean {
    return this.current !== null || this.#loading !== null
  }

  /** Whether messages get banners: not while the user is in a chat, or sees the conversations. */
  get #canShowMsg(): boolean {
    return !ChatStore.isChatting && !isOnMessageTab()
  }

  /** Removes the banners of these messages, also the one on the screen. */
  #drop(isOver: (message: ChatMessage) => boolean): void {
    this.#messages = this.#messages.filter((message) => !isOver(message))
    const message = this.current?.kind === 'chat' ? this.current.message : this.#loading
    if (message && isOver(message)) this.done()
  }

  /** Shows the next banner, if possible of the kind that was shown last. */
  async #next(kind: TopBanner['kind']): Promise<void> {
    // Old messages get no banner: after a long call there would be one after the other.
    this.#messages = this.#canShowMsg ? this.#messages.filter((message) => isRecent(message)) : []
    const notice = kind === 'system' || this.#messages.length === 0 ? this.#notices.shift() : undefined
    const message = notice ? undefined : this.#messages.shift()
    if (notice) this.current = { kind: 'system', notice }
    this.#loading = message ?? null
    if (!message) return
    const sender = await DialogInfos.get(message.send_user_id)
    // The user has seen the message meanwhile, or has signed out.
    if (this.#loading !== message) return
    this.#loading = null
    if (sender && this.#canShowMsg) this.current = { kind: 'chat', message, sender }
    else void this.#next('chat')
  }
}

export const TopBanners = new TopBannerQueue()

reaction(
  () => TopBanners.shown,
  (banner) => banner && SoundManager.playMsg(),
)
reaction(isOnMessageTab, (isOn) => isOn && TopBanners.messagesSeen())
atLogout(TopBanners.clear)
