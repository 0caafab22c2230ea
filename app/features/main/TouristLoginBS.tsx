import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import styles from './TouristLoginBS.module.css'

/** Invites a visitor to sign in. */
export default observer(function TouristLoginBS({ close }: PopupProps) {
  const signIn = () => {
    void Navigator.push('LOGIN')
    close()
  }
  return (
    <div className={styles.sheet}>
      <KivImg url={SystemConfig.getLogo} width={80} height={80} radius={16} hideLoading />
      <p className={styles.text}>登录后开启更多功能</p>
      <LGBtn width={160} height={40} titleSize={16} onTap={signIn}>
        去登录
      </LGBtn>
    </div>
  )
})
