import { useLayoutEffect, useRef } from 'react'
import { parseTime } from '@/core/time'
import { chatDayDistance } from '@/core/timeTexts'
import type { ChatInput } from '@/services/chat/chatInput'
import type { ChatRoom } from '@/services/chat/chatRoom'
import { hasTimeLabel } from '@/services/chat/messageRows'
import type { ChatMessage } from '@/services/im/convert'
import { observer } from '@/ui/observer'
import { ErrorBoundary } from '@/ui/shell/ErrorBoundary'
import { Spinner } from '@/ui/Spinner'
import { ChatBubble } from './bubbles/ChatBubble'
import styles from './ChatRows.module.css'
import type { ChatScroll } from './chatScroll'
import { GUESS } from './rowHeights'

interface Props {
  room: ChatRoom
  input: ChatInput
  scroll: ChatScroll
}

const Row = observer(function Row({
  message,
  older,
  room,
  input,
  scroll,
}: Props & { message: ChatMessage; older?: ChatMessage }) {
  const row = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => scroll.watch(row.current!), [scroll])
  const time = hasTimeLabel(message, older) && parseTime(message.create_time)
  return (
    <div ref={row} className={styles.row} data-id={message.msg_id}>
      {time && <time className={styles.time}>{chatDayDistance(time)}</time>}
      {/* If a message cannot be drawn, the others are still shown. */}
      <ErrorBoundary>
        <ChatBubble msg={message} room={room} input={input} />
      </ErrorBoundary>
    </div>
  )
})

/** Shown above the oldest loaded message while there are older ones. */
const Start = observer(function Start({ room }: { room: ChatRoom }) {
  const { hasFailed, hasMore } = room.messages
  if (hasFailed)
    return (
      <button type="button" className={styles.start} onClick={() => void room.loadMore()}>
        加载失败,点击重试
      </button>
    )
  return hasMore ? (
    <div className={styles.start}>
      <Spinner />
    </div>
  ) : null
})

/** The messages of a chat, the newest at the bottom. Only the visible rows and those near them are drawn. */
export const ChatRows = observer(function ChatRows({ room, input, scroll }: Props) {
  const scroller = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => scroll.attach(scroller.current!), [scroll])
  useLayoutEffect(() => scroll.drew())
  const { rows } = room
  const { first, last } = scroll.drawn
  const above = Math.max(0, first.index)
  // The rows above are out of sight, so their height may be guessed.
  const space = { paddingTop: above * GUESS, paddingBottom: last.below }
  return (
    <div ref={scroller} className={styles.scroller}>
      <div className={styles.rows} style={space}>
        {above === 0 && <Start room={room} />}
        {rows.slice(above, last.index + 1).map((message, index) => (
          <Row
            key={message.msg_id}
            message={message}
            older={rows[above + index - 1]}
            room={room}
            input={input}
            scroll={scroll}
          />
        ))}
        {room.outgoing.map(({ id, text }) => (
          <p key={id} className={styles.waiting} aria-label="发送中">
            <span>{text}</span>
          </p>
        ))}
      </div>
    </div>
  )
})
