import { SystemConfig } from '@/core/systemConfig'
import { localText } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import { UserModel } from '@/services/mine/userModel'
import { observer } from '@/ui/observer'
import styles from './MineVP.module.css'

/** Opens the page of the VIP membership, and shows the day on which it ends. */
export const MineVP = observer(function MineVP() {
  const { VP, getModuleVP, isAuditMode } = SystemConfig
  if (isAuditMode) return null
  const [lastDay] = localText(UserModel.userAccountOther?.vp_expire ?? '').split(' ')
  const [title, subtitle] = UserModel.isVP()
    ? [`当前${VP}权益生效中`, `到期时间:${lastDay}`]
    : [getModuleVP, '聊天/视频每天享超多优惠']
  return (
    <button type="button" className={styles.card} onClick={() => void Navigator.push('VP_PAGE')}>
      <span className={styles.text}>
        <b>{title}</b>
        {subtitle}
      </span>
      <span className={styles.pill}>{VP}中心</span>
    </button>
  )
})
