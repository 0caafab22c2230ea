import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { lastNotice } from '@/services/messages/conversationRow'
import { Conversations } from '@/services/im/conversations'
import { observer } from '@/ui/observer'
import { NoticeRow } from './NoticeRow'
import { RowTime } from './RowTime'
import { isNoticeShown } from './systemNotices'

/** Shows the latest system notice, and opens the list of them. */
export const ChatSystemComp = observer(function ChatSystemComp() {
  const { systemConversation } = Conversations
  const notice = systemConversation && lastNotice(systemConversation)
  const isShown = notice && isNoticeShown(notice, SystemConfig.isAuditMode)
  return (
    <NoticeRow
      icon="chat/system_notify_avatar"
      unread={systemConversation?.unread_count}
      title="系统消息"
      text={isShown ? notice.content : undefined}
      time={<RowTime text={notice?.create_time} />}
      onTap={() => void Navigator.push('SYSTEM_MESSAGE')}
    />
  )
})
