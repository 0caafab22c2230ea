import { MALE, OFFICIAL } from '@contract/codes'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { Conversations } from '@/services/im/conversations'
import { UserModel } from '@/services/mine/userModel'
import { observer } from '@/ui/observer'
import styles from './ChatMoreBS.module.css'

function maySearch(): boolean {
  const { userInfo } = UserModel
  return userInfo?.group_flg === OFFICIAL || (userInfo?.sex === MALE && !SystemConfig.isAuditMode)
}

/** The menu of the message tab: search for people, mark everything as read. */
export default observer(function ChatMoreBS({ close }: PopupProps) {
  const search = () => {
    void Navigator.push('SEARCH_USER')
    close()
  }
  const readAll = () => {
    void Conversations.markAllMessageAsRead()
    close()
  }
  return (
    <div className={styles.sheet}>
      {maySearch() && (
        <button type="button" onClick={search}>
          搜索用户
        </button>
      )}
      <button type="button" onClick={readAll}>
        全部已读
      </button>
      <button type="button" className={styles.cancel} onClick={() => close()}>
        取消
      </button>
    </div>
  )
})
