import { Door } from '@/navigation/door'
import { Navigator } from '@/navigation/navigator'
import { present } from '@/navigation/present'
import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { PageBody } from '@/ui/PageBody'
import styles from './SysSetting.module.css'

const logoutPopup = new Door(() => import('./LogoutPopup'))

/** The hub of the user's own settings. */
export default function SysSetting({ close }: PageProps) {
  return (
    <>
      <AppBar title="设置" onBack={() => close()} />
      <PageBody className={styles.list}>
        <button type="button" className={styles.row} onClick={() => void Navigator.push('BLACK_LIST')}>
          黑名单
          <Icon name="arrow_right" size={16} />
        </button>
        <button type="button" className={styles.logout} onClick={() => void present(logoutPopup, {})}>
          退出当前账户
        </button>
      </PageBody>
    </>
  )
}
