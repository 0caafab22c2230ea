import { useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { getBottomTaps, touristHome } from '@/navigation/bottomTaps'
import { Popup } from '@/navigation/popup'
import { observer } from '@/ui/observer'
import { useBackKey } from '@/ui/shell/useLayer'
import styles from './MainFrame.module.css'
import { TabBar } from './TabBar'
import { TabPage } from './TabPage'

// Begins to load the code of the visitors' list now, not only when `TabPage` draws it.
touristHome.load().catch(() => {})

/** The home page of visitors. It looks like the main frame, but a tap on any tab asks the visitor to sign in. */
export default observer(function TouristPage() {
  useEffect(() => SystemConfig.init({ tourist: true }), [])
  useBackKey(Popup.programRollback)
  return (
    <>
      <main className={styles.pages}>
        <TabPage page={touristHome} isShown />
      </main>
      <TabBar
        taps={getBottomTaps(SystemConfig.isAuditMode)}
        selected={0}
        onTap={() => void Popup.showTouristLoginBS()}
      />
    </>
  )
})
