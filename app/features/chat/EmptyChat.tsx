import type { ChatInput } from '@/services/chat/chatInput'
import type { ChatRoom } from '@/services/chat/chatRoom'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { Spinner } from '@/ui/Spinner'
import styles from './EmptyChat.module.css'

/** Shown while there are no messages: they are loading, loading has failed, or nobody has written yet. */
export const EmptyChat = observer(function EmptyChat({ room, input }: { room: ChatRoom; input: ChatInput }) {
  const { isLoaded, hasFailed } = room.messages
  if (hasFailed) return <LoadingPage onRetry={() => void room.loadMore()} />
  if (!isLoaded)
    return (
      <div className={styles.loading} aria-label="加载中">
        <Spinner />
      </div>
    )
  return (
    <div className={styles.empty}>
      <img src={picture('chat/hi')} alt="" />
      {room.isServicePair ? (
        <p>有什么想说的，写在下面吧～</p>
      ) : (
        <>
          <p>这里还没有消息，从一个话题开始吧～</p>
          <LGBtn width={140} height={36} titleSize={14} onTap={input.sendSubject}>
            发个话题
          </LGBtn>
        </>
      )}
    </div>
  )
})
