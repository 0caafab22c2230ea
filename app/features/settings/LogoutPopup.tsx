import type { PopupProps } from '@/navigation/present'
import { logout } from '@/services/login/logout'
import { picture } from '@/ui/picture'
import { Card, CardBtns } from '@/ui/popup/Card'
import styles from './LogoutPopup.module.css'

/** Asks before the user signs out. Stays open if signing out fails. */
export default function LogoutPopup({ close }: PopupProps) {
  const buttons = <CardBtns other={['伤心离开', logout]} main={['我再看看', close]} />
  return (
    <Card tone="dark" buttons={buttons}>
      <img className={styles.picture} src={picture('login/logout')} alt="" />
      确定退出当前账户吗?
    </Card>
  )
}
