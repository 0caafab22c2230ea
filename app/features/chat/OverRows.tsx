import type { ChatRoom } from '@/services/chat/chatRoom'
import { openChat } from '@/services/chat/openChat'
import { relayState } from '@/services/im/relayState'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useFoot } from '@/ui/shell/useFoot'
import type { ChatScroll } from './chatScroll'
import styles from './OverRows.module.css'

/** The button to the next chat with unread messages. */
const NextUnread = observer(function NextUnread({ room }: { room: ChatRoom }) {
  const { nextUnread } = room
  if (!nextUnread) return null
  return (
    <button
      type="button"
      className={styles.next}
      onClick={() => void openChat(nextUnread, { inPlace: true })}
    >
      <img src={picture('chat/chat')} alt="" />
      下一个未读
    </button>
  )
})

/** Lies over the messages: notices, and buttons to the newest message and to the next unread chat. */
export const OverRows = observer(function OverRows({ room, scroll }: { room: ChatRoom; scroll: ChatScroll }) {
  const { unseen, isFar, toEnd } = scroll
  const foot = useFoot()
  return (
    <>
      {!relayState.isReachable && (
        <p className={styles.offline} role="status">
          <i />
          网络不给力，正在重新连接…
        </p>
      )}
      {isFar && (
        <button type="button" className={styles.jump} aria-label="回到最新消息" onClick={toEnd}>
          <Icon name="arrow_to_bottom" size={32} />
        </button>
      )}
      <div ref={foot} className={styles.bottom}>
        {unseen > 0 && (
          <button type="button" className={styles.unseen} onClick={toEnd}>
            <Icon name="arrow_to_bottom" size={14} />
            {unseen}条新消息
          </button>
        )}
        <NextUnread room={room} />
        {room.hasReplyAward && (
          <p className={styles.award}>
            回复TA即可领取奖励哦~
            <Icon name="double_right" size={20} />
          </p>
        )}
      </div>
    </>
  )
})
