import { makeAutoObservable, reaction } from 'mobx'
import type { MouseEvent, PointerEvent, UIEvent } from 'react'
import { Toast } from '@/navigation/toast'
import { Presence } from '@/services/chat/presence'
import { Conversations } from '@/services/im/conversations'
import { appState } from '@/services/main/appState'
import { isOnMessageTab } from '@/services/main/mainTabs'

/** The most conversations that fit on a screen. */
const ON_SCREEN = 12
/** Roughly the height of everything above the conversations, in rows. */
const ABOVE = 3
/** Px after which the list shows a button that leads back to its top. */
const FAR = 1500

/** The list of conversations: which row is pushed aside, how far it is scrolled, and which visible peers are online. */
export class ChatNewPageState {
  showBackTop = false
  /** The peer whose row is pushed aside. */
  openRow: string | null = null
  #scroller: Element | null = null
  /** Whether a row was open when the current touch began. */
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
    // The list shows failures at its end, which cannot be seen when it is pulled down at its top.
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

  /** Runs at the beginning of a touch. Closes the open row if the touch is outside of it. */
  press({ target }: PointerEvent): void {
    this.#isClosing = this.openRow !== null
    if (!(target as Element).closest('[data-row-open=true]')) this.openRow = null
  }

  /** Keeps a tap that closes a row from doing anything else. Only the buttons of the row still work. */
  tap(event: MouseEvent): void {
    if (!this.#isClosing || (event.target as Element).closest('[data-row-actions]')) return
    event.stopPropagation()
    this.#isClosing = false
    this.openRow = null
  }

  /** Asks who is still online, for the rows that are on the screen. */
  #renewDots(): void {
    const { scrollTop, scrollHeight } = this.#scroller ?? { scrollTop: 0, scrollHeight: 1 }
    const { conversationList: list } = Conversations
    const first = Math.max(0, Math.floor((scrollTop / scrollHeight) * list.length) - ABOVE)
    Presence.renew(list.slice(first, first + ABOVE + ON_SCREEN).map(({ user_id }) => Number(user_id)))
  }
}
