import { RechargePrivacyModel } from '@/services/wallet/rechargePrivacyModel'
import { AgreementLink } from './AgreementLink'
import { observer } from './observer'
import styles from './RechargePrivacy.module.css'
import { Tick } from './Tick'

/** The tick box for the recharge agreement. All places that show it share the same consent. */
export const RechargePrivacy = observer(function RechargePrivacy() {
  return (
    <div className={styles.line}>
      <Tick
        isOn={RechargePrivacyModel.isAgreePrivacy}
        onChange={(isOn) => (RechargePrivacyModel.isAgreePrivacy = isOn)}
      >
        请理性消费,阅读并同意
      </Tick>
      <AgreementLink id={4} title="充值协议" color="var(--primary)">
        《充值协议》
      </AgreementLink>
    </div>
  )
})
