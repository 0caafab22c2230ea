import { useEffect, useState } from 'react'
import type { RechargeWayEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { ReportManager } from '@/services/main/reportManager'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { RechargeData } from '@/services/wallet/rechargeData'
import { RechargeManager } from '@/services/wallet/rechargeManager'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PassingLine } from '@/ui/PassingLine'
import { picture } from '@/ui/picture'
import { RechargePrivacy } from '@/ui/RechargePrivacy'
import styles from './RechargeBS.module.css'
import { RechargeItemView } from './RechargeItemView'

/** A sheet to buy coins without leaving the open page. */
export default observer(function RechargeBS({
  rechargeWayEnum,
}: PopupProps & { rechargeWayEnum: RechargeWayEnum }) {
  const [chosen, setChosen] = useState(0)
  useEffect(() => {
    RechargeData.offer.look()
    UserStatusManager.getAccountInfo()
    ReportManager.reportRecharge(rechargeWayEnum)
  }, [rechargeWayEnum])
  const gotoRecharge = () => {
    if (chosen === 0) return Toast.show('请选择充值项~', 'bottom')
    return RechargeManager.recharge({ id: chosen, type: 'NORMAL_RECHARGE', way: rechargeWayEnum })
  }
  return (
    <div className={styles.sheet}>
      <header className={styles.head}>
        <h2>金豆充值</h2>
        余额: {UserModel.coin ?? 0}
        <img src={picture('common/coin')} alt="金豆" />
      </header>
      <PassingLine className={styles.warning} text={SystemConfig.getWarningTip} />
      <div className={styles.items}>
        <RechargeItemView chosen={chosen} onSelect={setChosen} firstRechargeWay={rechargeWayEnum} />
      </div>
      <RechargePrivacy />
      <LGBtn width={300} onTap={gotoRecharge}>
        立即充值
      </LGBtn>
    </div>
  )
})
