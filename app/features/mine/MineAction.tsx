import { PASSED } from '@contract/codes'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { KeFuManager } from '@/services/help/keFuManager'
import { UserModel } from '@/services/mine/userModel'
import { getNotRealType } from '@/services/verify/authenticationData'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import styles from './MineAction.module.css'

interface IMineActionData {
  icon: string
  title: string
  /** A hint at the right end of the row. */
  desc?: () => string
  onTap: () => unknown
}

/** Opens the user's own greetings. They need a verified name. */
const openGreetings = () =>
  UserModel.userInfo?.real_name_auth === PASSED
    ? Navigator.push('SAY_HELLO_SETTING')
    : Popup.showRealNameAuthRequiredPopup(true)

/** The menu of the user's own tab. */
const actions: IMineActionData[] = [
  {
    icon: 'verified',
    title: '我的认证',
    desc: () => getNotRealType(),
    onTap: () => Navigator.push('AUTHENTICATION'),
  },
  { icon: 'mall', title: 'Kivora商城', desc: () => '解锁个性装扮', onTap: () => Navigator.push('MARKET') },
  { icon: 'greet', title: '自定义打招呼', onTap: openGreetings },
  { icon: 'sprout', title: '青少年模式', onTap: () => Navigator.push('TEENAGERS_MODE') },
  { icon: 'headset', title: '在线客服', onTap: KeFuManager.startChat },
  { icon: 'feedback', title: '客服中心', onTap: () => Navigator.push('CUSTOMER_SERVICE') },
  { icon: 'settings', title: '设置', onTap: () => Navigator.push('SETTING') },
]

export const MineAction = observer(function MineAction() {
  return (
    <nav className={styles.list}>
      {actions.map(({ icon, title, desc, onTap }) => (
        <button key={title} type="button" className={styles.row} onClick={() => void onTap()}>
          <Icon name={icon} size={22} />
          <span className={styles.title}>{title}</span>
          <span className={styles.desc}>{desc?.()}</span>
          <Icon name="arrow_right" size={16} />
        </button>
      ))}
    </nav>
  )
})
