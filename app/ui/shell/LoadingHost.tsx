import { layers } from '@/navigation/layers'
import { loading } from '@/navigation/loading'
import { observer } from '../observer'
import { Spinner } from '../Spinner'
import styles from './LoadingHost.module.css'

/** The modal sign while something long runs. */
export const LoadingHost = observer(function LoadingHost() {
  if (!layers.isLoadingShowing) return null
  return (
    <div className={styles.barrier} role="status" aria-live="polite">
      <div className={styles.box}>
        <Spinner />
        {loading.desc}
      </div>
    </div>
  )
})
