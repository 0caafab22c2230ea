import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { Spinner } from '@/ui/Spinner'
import { useScreen } from '@/ui/useScreen'
import styles from './LaunchPage.module.css'
import { LaunchState } from './launchState'

/** The first page, shown while the app starts. */
export default observer(function LaunchPage() {
  const state = useScreen(() => new LaunchState())
  return (
    <>
      <img className={styles.picture} src={picture('login/launchBg')} alt="Kivora" />
      {state.stage === 'network' && (
        <div className={styles.waiting}>
          <Spinner />
          {state.isOffline && (
            <p className={styles.failure} role="alert">
              当前网络不可用,请检查您的网络哦
            </p>
          )}
        </div>
      )}
      {state.stage === 'failed' && (
        <div className={styles.failure} role="alert">
          <p>{state.failure}</p>
          <LGBtn width={180} onTap={state.enter}>
            重试
          </LGBtn>
        </div>
      )}
    </>
  )
})
