import type { Call } from '@/services/call/call'
import { observer } from '@/ui/observer'
import styles from './RingHint.module.css'

/** Asks for a tap on the page if the browser blocks the ringtone until then. */
export const RingHint = observer(function RingHint({ call }: { call: Call }) {
  return call.isRingBlocked ? <p className={styles.hint}>轻触屏幕开启铃声</p> : null
})
