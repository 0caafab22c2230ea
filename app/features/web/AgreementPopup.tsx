import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { CloseBelow } from '@/ui/popup/CloseBelow'
import styles from './AgreementPopup.module.css'
import { agreementPath } from './agreementPath'
import { WebViewWidget } from './WebViewWidget'

/** Shows one agreement document. */
export default function AgreementPopup({ id, title, close }: PopupProps & { id: number; title: string }) {
  const [path] = useState(() => agreementPath(id))
  return (
    <div className={styles.popup}>
      <div className={styles.card}>
        <h2 className={styles.title}>{title}</h2>
        <WebViewWidget url={path} />
      </div>
      <CloseBelow tone="red" onTap={() => close()} />
    </div>
  )
}
