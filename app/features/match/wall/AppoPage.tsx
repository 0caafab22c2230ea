import { FEMALE, MALE } from '@contract/codes'
import { Global } from '@/core/global'
import { observer } from '@/ui/observer'
import { AppoBanner } from './AppoBanner'
import { AppoListView } from './AppoListView'
import { AppoWait } from './AppoWait'
import styles from './AppoPage.module.css'

/** The tab of the wall of videos. Men see the women who wait for calls; women see a page on which they can wait. */
export default observer(function AppoPage() {
  return (
    <div className={styles.page}>
      <AppoBanner />
      {/* Empty while the user signs out, since the sex is unknown then. */}
      {Global.sex === FEMALE && <AppoWait />}
      {Global.sex === MALE && <AppoListView />}
    </div>
  )
})
