import { parseTime } from '@/core/time'
import { chatDayDistanceSimple } from '@/core/timeTexts'
import { observer } from '@/ui/observer'
import styles from './MessageRow.module.css'

/** When something was said, at the end of its row. Nothing where the time cannot be read. */
export const RowTime = observer(function RowTime({ text }: { text?: string }) {
  const time = parseTime(text)
  return time && <time className={styles.time}>{chatDayDistanceSimple(time)}</time>
})
