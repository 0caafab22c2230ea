import { layers } from '@/navigation/layers'
import { observer } from '../observer'
import { Spinner } from '../Spinner'
import styles from './LoadingHost.module.css'

/** The loading sign, which blocks the screen while an action runs. */
export const LoadingHost = observer(function LoadingHost() {
  const { loadingSign } = layers
  if (!loadingSign) return null
  return (
    <div className={styles.barrier} role="status" aria-live="polite">
      <div className={styles.box}>
        <Spinner />
        {loadingSign.desc}
      </div>
    </div>
  )
})
