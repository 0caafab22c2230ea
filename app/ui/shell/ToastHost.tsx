import { Toast } from '@/navigation/toast'
import { cx } from '../cx'
import { observer } from '../observer'
import styles from './ToastHost.module.css'

export const ToastHost = observer(function ToastHost() {
  const { current } = Toast
  return (
    <div className={styles.host} role="status" aria-live="polite">
      {current && (
        <div key={current.id} className={cx(styles.toast, styles[current.type])}>
          <span>{current.text}</span>
        </div>
      )}
    </div>
  )
})
