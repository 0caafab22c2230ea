import { observer } from 'mobx-react-lite'
import { SystemConfig } from '@/core/systemConfig'
import { getBottomTaps, touristHome } from '@/navigation/bottomTaps'
import { Popup } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import { useBackKey } from '@/ui/shell/useLayer'
import { useScreen } from '@/ui/useScreen'
import styles from './MainFrame.module.css'
import { TabBar } from './TabBar'
import { TabPage } from './TabPage'

// Its code is wanted together with this page's.
touristHome.load().catch(() => {})

class TouristState {
  start(): void {
    SystemConfig.init({ tourist: true })
    preload('LOGIN', 'IMAGE_VIEWER')
  }
}

/** The home of a visitor. It looks like the main frame, but every tab asks him to sign in. */
export default observer(function TouristPage() {
  useScreen(() => new TouristState())
  useBackKey(Popup.programRollback)
  return (
    <>
      <main className={styles.pages}>
        <TabPage tap={{ title: '首页', page: touristHome }} isShown />
      </main>
      <TabBar
        taps={getBottomTaps(SystemConfig.isAuditMode)}
        selected={0}
        onTap={() => void Popup.showTouristLoginBS()}
      />
    </>
  )
})
