import { useEffect } from 'react'
import { LoginManager } from '@/services/login/loginManager'
import { observer } from '@/ui/observer'
import styles from './AgreementComp.module.css'
import { AgreementLink } from '@/ui/AgreementLink'
import { Tick } from '@/ui/Tick'

interface Props {
  /** 1 for the consent on the login page, 2 for the one on the page that asks for an SMS code. */
  type: 1 | 2
  linkColor: string
}

/** The line that asks for consent before a login. When its page closes, the user has to consent again. */
export const AgreementComp = observer(function AgreementComp({ type, linkColor }: Props) {
  const consent = type === 1 ? 'loginPrivacyAgree' : 'phoneLoginPricacyAgree'
  useEffect(() => LoginManager.withdrawConsents, [])
  return (
    <div className={styles.line}>
      <Tick isOn={LoginManager[consent]} onChange={(isOn) => (LoginManager[consent] = isOn)}>
        我已同意
      </Tick>
      <AgreementLink id={5} title="用户协议" color={linkColor}>
        《用户协议》
      </AgreementLink>
      <AgreementLink id={2} title="隐私协议" color={linkColor}>
        《隐私政策》
      </AgreementLink>
    </div>
  )
})
