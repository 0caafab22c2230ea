import type { ImConversation } from '@contract/relay'
import type { PopupProps } from '@/navigation/present'
import { openChat } from '@/services/chat/openChat'
import { Card, CardBtn } from '@/ui/popup/Card'
import { useRunning } from '@/ui/useRunning'
import { ConversationItem } from './ConversationItem'
import styles from './KefuMsgPopup.module.css'

/** Shows the unread chats with the customer service. */
export default function KefuMsgPopup({
  conversations,
  close,
}: PopupProps & { conversations: ImConversation[] }) {
  const toChat = async ({ user_id }: ImConversation) => {
    await openChat(Number(user_id))
    close()
  }
  const [tap] = useRunning(toChat)
  const button = <CardBtn onTap={() => toChat(conversations[0]!)}>立即查收</CardBtn>
  return (
    <Card title="官方客服消息查收提醒" accent buttons={button}>
      <p className={styles.text}>您还有未读官方客服消息待查收哦</p>
      <div className={styles.rows}>
        {conversations.map((conversation) => (
          <div key={conversation.user_id} className={styles.row} onClick={() => tap(conversation)}>
            <div inert>
              <ConversationItem conversation={conversation} />
            </div>
          </div>
        ))}
      </div>
    </Card>
  )
}
