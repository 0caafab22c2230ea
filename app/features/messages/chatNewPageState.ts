import { makeAutoObservable, reaction } from 'mobx'
import type { MouseEvent, PointerEvent, UIEvent } from 'react'
import { Toast } from '@/navigation/toast'
import { Presence } from '@/services/chat/presence'
import { Conversations } from '@/services/im/conversations'
import { appState } from '@/services/main/appState'
import { isOnMessageTab } from '@/services/main/mainTabs'

/** No screen shows more conversations. */
const ON_SCREEN = 12
/** What stands above the conversations is no higher than so many of them. */
const ABOVE = 3
/** Scrolled further than this, the list offers a way back to its top. */
const FAR = 1500

/** The list of conversations: which row is pushed aside, how far it is scrolled, and who of those in sight is online. */
export class ChatNewPageState {
  showBackTop = false
  /** The peer whose row is pushed aside. */
  openRow: string | null = null
  #scroller: Element | null = null
  /** The finger was put down while a row was open. */
  #isClosing = false
  #stopWatching = () => {}

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  start(): void {
    if (!Conversations.isLoaded) void Conversations.more()
    this.#stopWatching = reaction(
      () => appState.isVisible && isOnMessageTab(),
      (isShown) => isShown && this.#renewDots(),
      { fireImmediately: true },
    )
  }

  dispose(): void {
    this.#stopWatching()
  }

  async refresh(): Promise<void> {
    // The row that says so stands at the end, out of sight of whoever pulls at the start.
    if (!(await Conversations.refresh())) Toast.show('刷新失败,请稍后重试', 'center')
  }

  listenScroll({ target }: UIEvent): void {
    this.#scroller = target as Element
    this.showBackTop = this.#scroller.scrollTop > FAR
  }

  backToTop(): void {
    this.showBackTop = false
    this.#scroller?.scrollTo(0, 0)
  }

  setOpen(peer: string, isOpen: boolean): void {
    if (isOpen) this.openRow = peer
    else if (this.openRow === peer) this.openRow = null
  }

  /** Whoever touches something else closes the row. */
  press({ target }: PointerEvent): void {
    this.#isClosing = this.openRow !== null
    if (!(target as Element).closest('[data-row-open=true]')) this.openRow = null
  }

  /** That tap, or one on the open row itself, does nothing more. */
  tap(event: MouseEvent): void {
    if (!this.#isClosing || (event.target as Element).closest('[data-row-actions]')) return
    event.stopPropagation()
    this.#isClosing = false
    this.openRow = null
  }

  /** Who is still online, of those whose rows are in sight. */
  #renewDots(): void {
    const { scrollTop, scrollHeight } = this.#scroller ?? { scrollTop: 0, scrollHeight: 1 }
    const { conversationList: list } = Conversations
    const first = Math.max(0, Math.floor((scrollTop / scrollHeight) * list.length) - ABOVE)
    Presence.renew(list.slice(first, first + ABOVE + ON_SCREEN).map(({ user_id }) => Number(user_id)))
  }
}
