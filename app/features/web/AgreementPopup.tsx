import { useState } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import type { PopupProps } from '@/navigation/present'
import { Icon } from '@/ui/Icon'
import styles from './AgreementPopup.module.css'
import { WebViewWidget } from './WebViewWidget'

/** The user agreement and the privacy policy have a short form for the first start. */
const SHORT_FORMS = [2, 5]

/** Shows one agreement document. */
export default function AgreementPopup({ id, title, close }: PopupProps & { id: number; title: string }) {
  const [path] = useState(
    () => `agreement/${id}${SystemConfig.isAuditMode && SHORT_FORMS.includes(id) ? 'ex' : ''}`,
  )
  return (
    <div className={styles.popup}>
      <div className={styles.card}>
        <h2 className={styles.title}>{title}</h2>
        <WebViewWidget url={path} />
      </div>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => close()}>
        <Icon name="close_circle" size={28} />
      </button>
    </div>
  )
}
