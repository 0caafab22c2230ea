import { SystemConfig } from '@/core/systemConfig'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './ChatTopItem.module.css'
import { chatTopTaps, hasNews, openChatTopTap } from './chatTopTaps'

/** The shortcuts above the conversations. */
export const ChatTopItem = observer(function ChatTopItem() {
  return (
    <nav className={styles.row}>
      {chatTopTaps(SystemConfig.isAuditMode).map((tap) => (
        <button key={tap.route} type="button" className={styles.tap} onClick={() => openChatTopTap(tap)}>
          <img src={picture(tap.icon)} alt="" />
          {tap.title}
          {hasNews(tap) && <i className={styles.dot} aria-label="有新动态" />}
        </button>
      ))}
    </nav>
  )
})
