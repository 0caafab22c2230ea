import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { Notices } from '@/services/messages/notices'
import { observer } from '@/ui/observer'
import { NoticeRow } from './NoticeRow'

export const INVITATION = '刚刚上线,去找TA聊天吧～'

/** Shows who has come online last, and opens the list of such notices. Hidden until there is one. */
export const ChatOnlineNoticeComp = observer(function ChatOnlineNoticeComp() {
  const [latest] = Notices.onlineNoticeList
  if (!latest || SystemConfig.isAuditMode) return null
  const { nameList } = latest
  return (
    <NoticeRow
      icon="common/online_notice"
      title="上线通知"
      text={nameList.length > 0 ? nameList.join('、') + INVITATION : undefined}
      onTap={() => void Navigator.push('ONLINE_NOTICE')}
    />
  )
})
