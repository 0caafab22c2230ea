import { Navigator } from '@/navigation/navigator'
import { Icon } from '@/ui/Icon'
import styles from './MinePage.module.css'

/** The user's own tab: so far it leads to the settings alone. */
export default function MinePage() {
  return (
    <button type="button" className={styles.row} onClick={() => void Navigator.push('SETTING')}>
      <Icon name="settings" size={22} />
      设置
      <Icon name="arrow_right" size={16} />
    </button>
  )
}
