import type { ReactNode } from 'react'
import styles from './RecordRow.module.css'

/** A row in a list of records, such as exchanges. `end` is drawn at the right, for example the state and the amount. */
export const RecordRow = ({ end, children }: { end: ReactNode; children: ReactNode }) => (
  <div className={styles.row}>
    <div>{children}</div>
    <div className={styles.end}>{end}</div>
  </div>
)
