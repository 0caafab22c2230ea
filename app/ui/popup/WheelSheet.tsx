import type { ReactNode } from 'react'
import styles from './WheelSheet.module.css'

interface Props {
  title?: string
  onCancel: () => void
  onConfirm: () => void
  /** The wheels. */
  children: ReactNode
}

/** A sheet in which something is chosen by turning wheels. */
export const WheelSheet = ({ title, onCancel, onConfirm, children }: Props) => (
  <div>
    <div className={styles.bar}>
      <button type="button" className={styles.cancel} onClick={onCancel}>
        取消
      </button>
      {title && <h2 className={styles.title}>{title}</h2>}
      <button type="button" className={styles.confirm} onClick={onConfirm}>
        确定
      </button>
    </div>
    <div className={styles.wheels}>{children}</div>
  </div>
)
