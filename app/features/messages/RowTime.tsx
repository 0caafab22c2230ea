import { parseTime } from '@/core/time'
import { chatDayDistanceSimple } from '@/core/timeTexts'
import { observer } from '@/ui/observer'
import styles from './MessageRow.module.css'

/** The time at the end of a row. Draws nothing if `text` is missing or not a time. */
export const RowTime = observer(function RowTime({ text }: { text?: string }) {
  const time = parseTime(text)
  return time && <time className={styles.time}>{chatDayDistanceSimple(time)}</time>
})
