import type { ImConversation } from '@contract/relay'
import { SystemConfig } from '@/core/systemConfig'
import { ChatDialogInfoModel } from '@/services/chat/chatDialogInfoModel'
import { lastMsgChatData, rowPreview, showsUnreadEntrance } from '@/services/messages/conversationRow'
import { openChat } from '@/services/chat/openChat'
import { Conversations } from '@/services/im/conversations'
import { Floating } from '@/ui/Floating'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { Turning } from '@/ui/Turning'
import styles from './UnreadMsgEntranceNew.module.css'

const PAUSE = 2000

const Chat = observer(function Chat({ conversation }: { conversation: ImConversation }) {
  const userId = Number(conversation.user_id)
  const info = ChatDialogInfoModel.getInfoByUserId(userId)
  const message = lastMsgChatData(conversation)
  const { text } = rowPreview({ draft_text: null }, message, SystemConfig.isAuditMode)
  return (
    <button type="button" className={styles.chat} onClick={() => void openChat(userId)}>
      <KivImg url={info?.avatar ?? ''} className={styles.avatar} />
      <span className={styles.text}>
        <b>{info?.nickname}</b>
        {text}
      </span>
    </button>
  )
})

/** Shows the unread chats in turn, one at a time, at the edge of the home tab. */
export const UnreadMsgEntranceNew = observer(function UnreadMsgEntranceNew() {
  const { unreadConversations } = Conversations
  return (
    <Floating top={150} bottom={110} isHidden={!showsUnreadEntrance()}>
      {unreadConversations.length > 0 && (
        <div className={styles.entrance} aria-label="未读消息">
          <Turning
            vertical
            items={unreadConversations}
            keyOf={({ user_id }) => user_id}
            pause={PAUSE}
            render={(conversation) => <Chat conversation={conversation} />}
          />
        </div>
      )}
    </Floating>
  )
})
