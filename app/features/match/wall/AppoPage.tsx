import { FEMALE, MALE } from '@contract/codes'
import { Global } from '@/core/global'
import { observer } from '@/ui/observer'
import { AppoBanner } from './AppoBanner'
import { AppoListView } from './AppoListView'
import { AppoWait } from './AppoWait'
import styles from './AppoPage.module.css'

/** The tab of quick matches: men see who waits for calls, women wait there. */
export default observer(function AppoPage() {
  return (
    <div className={styles.page}>
      <AppoBanner />
      {/* While the user signs out, neither: the sex is unknown. */}
      {Global.sex === FEMALE && <AppoWait />}
      {Global.sex === MALE && <AppoListView />}
    </div>
  )
})
