import type { ImConversation } from '@contract/relay'
import { Popup } from '@/navigation/popup'
import { Conversations } from '@/services/im/conversations'
import { relayState } from '@/services/im/relayState'
import { EvenRows } from '@/ui/EvenRows'
import { Icon } from '@/ui/Icon'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { ListEnd } from '@/ui/PagedRows'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import { ChatNewPageState } from './chatNewPageState'
import { ChatOnlineNoticeComp } from './ChatOnlineNoticeComp'
import styles from './ChatNewPage.module.css'
import { ChatSystemComp } from './ChatSystemComp'
import { ChatTopItem } from './ChatTopItem'
import { ConversationItem } from './ConversationItem'
import { RowSkeleton, skeleton } from './RowSkeleton'
import { SwipeRow } from './SwipeRow'
import { TryChatFloat } from './TryChatFloat'

/** The height of a row, in px on a 375 px wide screen. */
const ROW = 75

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

/** The message tab: shortcuts, notices and conversations. */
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
