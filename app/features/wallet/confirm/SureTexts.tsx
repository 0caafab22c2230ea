import type { RechargeRemindData } from '@contract/records/wallet'
import styles from './confirm.module.css'

/** What the server asks for, and the sentence that has to be typed or read. */
export const SureTexts = ({ data: { tip, sure_tip } }: { data: RechargeRemindData }) => (
  <div className={styles.texts}>
    <p>{tip}</p>
    <strong>{sure_tip}</strong>
  </div>
)
