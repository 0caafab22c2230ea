import type { ReactNode } from 'react'
import styles from './RecordRow.module.css'

/** An entry of a record: what it was about, and at its end how it stands. */
export const RecordRow = ({ end, children }: { end: ReactNode; children: ReactNode }) => (
  <div className={styles.row}>
    <div>{children}</div>
    <div className={styles.end}>{end}</div>
  </div>
)
