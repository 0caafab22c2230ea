import type { ImConversation } from '@contract/relay'
import { makeAutoObservable, reaction } from 'mobx'
import type { MouseEvent, PointerEvent, UIEvent } from 'react'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { Presence } from '@/services/chat/presence'
import { Conversations } from '@/services/im/conversations'
import { relayState } from '@/services/im/relayState'
import { appState } from '@/services/main/appState'
import { isOnMessageTab } from '@/services/main/mainTabs'
import { EvenRows } from '@/ui/EvenRows'
import { Icon } from '@/ui/Icon'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { ListEnd } from '@/ui/PagedRows'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import { ChatOnlineNoticeComp } from './ChatOnlineNoticeComp'
import styles from './ChatNewPage.module.css'
import { ChatSystemComp } from './ChatSystemComp'
import { ChatTopItem } from './ChatTopItem'
import { ConversationItem } from './ConversationItem'
import { RowSkeleton, skeleton } from './RowSkeleton'
import { SwipeRow } from './SwipeRow'
import { TryChatFloat } from './TryChatFloat'

/** The height of a conversation. */
const ROW = 75
/** No screen shows more conversations. */
const ON_SCREEN = 12
/** What stands above the conversations is no higher than so many of them. */
const ABOVE = 3
/** Scrolled further than this, the list offers a way back to its top. */
const FAR = 1500

class ChatNewPageState {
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

const Row = observer(function Row({
  conversation,
  page,
}: {
  conversation: ImConversation
  page: ChatNewPageState
}) {
  const { user_id: peer, is_pinned: isPinned } = conversation
  return (
    <SwipeRow
      isOpen={page.openRow === peer}
      onOpen={(isOpen) => page.setOpen(peer, isOpen)}
      isPinned={isPinned}
      onPin={() => void Conversations.pinConversation(peer, !isPinned)}
      onDelete={() => void Conversations.tryToDeleteConversation(peer, { showToast: true })}
    >
      <ConversationItem conversation={conversation} />
    </SwipeRow>
  )
})

const Rows = observer(function Rows({ page }: { page: ChatNewPageState }) {
  const { conversationList: list, isLoaded } = Conversations
  return (
    <>
      <EvenRows
        items={list}
        height={ROW}
        blank={skeleton}
        render={(conversation) => <Row key={conversation.user_id} conversation={conversation} page={page} />}
      />
      {isLoaded && list.length === 0 && <NullDataView text="暂无新消息" />}
      <ListEnd list={Conversations} first={<RowSkeleton />} />
    </>
  )
})

/** The tab with the conversations, and what else there is to read. */
export default observer(function ChatNewPage() {
  const state = useScreen(() => new ChatNewPageState())
  return (
    <>
      <header className={styles.header}>
        <h1>消息</h1>
        {!relayState.isReachable && <span role="status">正在重新连接…</span>}
        <button type="button" aria-label="更多" onClick={() => void Popup.showChatMoreBS()}>
          <Icon name="more" size={22} />
        </button>
      </header>
      <div
        className={styles.body}
        onScrollCapture={state.listenScroll}
        onPointerDownCapture={state.press}
        onClickCapture={state.tap}
      >
        <PullToRefresh onRefresh={state.refresh}>
          <ChatTopItem />
          <ChatSystemComp />
          <ChatOnlineNoticeComp />
          <Rows page={state} />
        </PullToRefresh>
        {state.showBackTop && (
          <button type="button" className={styles.backTop} aria-label="回到顶部" onClick={state.backToTop}>
            <Icon name="arrow_up" size={26} />
          </button>
        )}
        <TryChatFloat />
      </div>
    </>
  )
})
