import type { AgreementEnum } from '@/core/enums'
import type { PopupProps } from '@/navigation/present'
import { LGBtn } from '@/ui/LGBtn'
import styles from './AgreementBS.module.css'
import { AgreementLink } from '@/ui/AgreementLink'

const agreementMap: Record<AgreementEnum, { id: number; linkText: string; title: string }[]> = {
  LOGIN: [
    { id: 5, linkText: '《用户协议》', title: '用户协议' },
    { id: 2, linkText: '《隐私政策》', title: '隐私协议' },
  ],
  RECHARGE: [{ id: 4, linkText: '《充值协议》', title: '充值协议' }],
}

/** Asks the user to accept the agreements that a login or a recharge needs. */
export default function AgreementBS({ type, close }: PopupProps<boolean> & { type: AgreementEnum }) {
  return (
    <div className={styles.sheet}>
      <h2 className={styles.title}>请先阅读并同意以下条款</h2>
      <div className={styles.links}>
        {agreementMap[type].map(({ id, linkText, title }) => (
          <AgreementLink key={id} id={id} title={title}>
            {linkText}
          </AgreementLink>
        ))}
      </div>
      <LGBtn width={260} onTap={() => close(true)}>
        同意并继续
      </LGBtn>
      <button type="button" className={styles.refuse} onClick={() => close(false)}>
        不同意
      </button>
    </div>
  )
}
