import type { ImConversation } from '@contract/relay'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { ChatDialogInfoModel } from '@/services/chat/chatDialogInfoModel'
import { ChatSetting } from '@/services/chat/chatSetting'
import { lastMsgChatData, type RowTag, rowPreview } from '@/services/messages/conversationRow'
import { chatParams } from '@/services/chat/openChat'
import { UserIntimacyModel } from '@/services/chat/peerModels'
import { cx } from '@/ui/cx'
import { Nickname } from '@/ui/Nickname'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { RockAni } from '@/ui/RockAni'
import { ChatUserSelectAvatar } from './ChatUserSelectAvatar'
import styles from './MessageRow.module.css'
import { RowTime } from './RowTime'

const STEALTH = 1
/** Texts with more characters than this are cut off if they do not fit into their line. */
const ROOM = 12

const tagStyles: Record<RowTag, string | undefined> = {
  '': undefined,
  '[草稿]': styles.draft,
  '[送达]': styles.delivered,
  '[已读]': styles.read,
}

/** One conversation in a list: with whom, and what was said last. A tap opens the chat. */
export const ConversationItem = observer(function ConversationItem({
  conversation,
}: {
  conversation: ImConversation
}) {
  const userId = Number(conversation.user_id)
  const info = ChatDialogInfoModel.getInfoByUserId(userId)
  const message = lastMsgChatData(conversation)
  const { tag, text, isShown } = rowPreview(conversation, message, SystemConfig.isAuditMode)
  const remark = info?.remark.trim()
  return (
    <div className={styles.row} onClick={() => void Navigator.push('CHAT_DIALOG', chatParams(userId))}>
      <ChatUserSelectAvatar
        avatar={info?.avatar ?? ''}
        avatarFrame={info?.avatar_frame}
        unread={conversation.unread_count}
        userId={userId}
      />
      <div className={styles.lines}>
        <div className={styles.line}>
          <Nickname user={{ ...info, nickname: remark || (info?.nickname ?? ''), new_user: info?.new_flg }} />
          {info?.stealth === STEALTH && <span className={styles.stealth}>隐身中</span>}
          <RowTime text={message?.create_time} />
        </div>
        <div className={styles.line}>
          <p className={cx(styles.preview, text.length > ROOM && styles.long, !isShown && styles.faint)}>
            {tag && <span className={tagStyles[tag]}>{tag}</span>}
            {text}
          </p>
          {UserIntimacyModel.get(userId) !== 0 && (
            <span className={styles.intimacy}>{ChatSetting.curIntimacyLabel(userId)}</span>
          )}
        </div>
      </div>
      {Boolean(info?.reply_award_expire_time) && (
        <span className={styles.award}>
          <RockAni>
            <img src={picture('common/fuli')} alt="回复有奖" />
          </RockAni>
        </span>
      )}
    </div>
  )
})
