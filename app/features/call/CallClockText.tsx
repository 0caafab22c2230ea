import { FEMALE } from '@contract/codes'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import type { Call } from '@/services/call/call'
import { observer } from '@/ui/observer'
import styles from './CallClockText.module.css'

/** How long the call has lasted. A component of its own, since it is drawn again every second. */
export const CallClockText = observer(function CallClockText({ call }: { call: Call }) {
  return <time className={styles.clock}>{call.clock.callTimeText}</time>
})

/** The free seconds that are left, and the price after them. Only shown to men who have some left. */
export const CallFreeTime = observer(function CallFreeTime({ call }: { call: Call }) {
  const { freeRemainTime } = call.clock
  if (SystemConfig.isAuditMode || Global.sex === FEMALE || freeRemainTime < 1) return null
  return (
    <div className={styles.free}>
      <b>免费时长{freeRemainTime}秒</b>
      时长结束后
      <br />
      {call.coin}金豆/分钟
    </div>
  )
})
