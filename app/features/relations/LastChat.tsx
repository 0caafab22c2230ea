import type { UserSimpleListItem } from '@contract/records/discovery'
import { timeDistance } from '@/core/timeTexts'
import { ChatSetting } from '@/services/chat/chatSetting'
import { observer } from '@/ui/observer'
import styles from './LastChat.module.css'

/** When the user last chatted with a person, and the level of their intimacy. */
export const LastChat = observer(function LastChat({
  person: { exp, last_time },
}: {
  person: UserSimpleListItem
}) {
  const intimacy = Number(exp)
  return (
    <>
      <time className={styles.time}>{timeDistance(last_time ?? null)}聊过</time>
      <span className={styles.level}>{Number.isFinite(intimacy) && ChatSetting.levelName(intimacy)}</span>
    </>
  )
})
