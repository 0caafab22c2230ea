import type { PopupProps } from '@/navigation/present'
import { logout } from '@/services/login/logout'
import { picture } from '@/ui/picture'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './LogoutPopup.module.css'

/** Asks before the user signs out. Stays open while the server refuses. */
export default function LogoutPopup({ close }: PopupProps) {
  const buttons = (
    <>
      <CardBtn outlined width={112} onTap={logout}>
        伤心离开
      </CardBtn>
      <CardBtn width={112} onTap={close}>
        我再看看
      </CardBtn>
    </>
  )
  return (
    <Card tone="dark" buttons={buttons}>
      <img className={styles.picture} src={picture('login/logout')} alt="" />
      确定退出当前账户吗?
    </Card>
  )
}
