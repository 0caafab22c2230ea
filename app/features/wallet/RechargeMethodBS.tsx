import type { RechargeWay } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import type { PopupProps } from '@/navigation/present'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import styles from './RechargeMethodBS.module.css'

/** Asks how to pay. Both ways open a web page, so the device needs no other app. */
export default function RechargeMethodBS({ close }: PopupProps<RechargeWay>) {
  return (
    <div className={styles.sheet}>
      <h2>选择支付方式</h2>
      <LGBtn width={300} height={70} colors={['#51b0f7', '#51b0f7']} onTap={() => close('ALI')}>
        <Icon name="alipay" size={26} />
        {SystemConfig.BFZ}支付
      </LGBtn>
      <LGBtn width={300} height={70} colors={['#54b737', '#54b737']} onTap={() => close('WX')}>
        <Icon name="wechat" size={26} />
        {SystemConfig.XW}支付
      </LGBtn>
    </div>
  )
}
