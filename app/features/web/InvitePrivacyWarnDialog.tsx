import { useEffect, useState } from 'react'
import { EnvConfig } from '@/core/env'
import type { PopupProps } from '@/navigation/present'
import { cx } from '@/ui/cx'
import styles from './InvitePrivacyWarnDialog.module.css'
import { WebViewWidget } from './WebViewWidget'

const READING_TIME = 10

/** Seconds left for reading. Below zero the user may agree. */
function useCountdown(seconds: number): number {
  const [left, setLeft] = useState(seconds)
  useEffect(() => {
    const start = Date.now()
    const timer = setInterval(() => {
      const now = seconds - Math.round((Date.now() - start) / 1000)
      setLeft(now)
      if (now < 0) clearInterval(timer)
    }, 1000)
    return () => clearInterval(timer)
  }, [seconds])
  return left
}

/** Asks for consent to the terms of invitations, after some time to read them. */
export default function InvitePrivacyWarnDialog({ close }: PopupProps<boolean>) {
  const left = useCountdown(READING_TIME)
  const mayAgree = left < 0
  return (
    <div className={styles.card}>
      <div className={styles.page}>
        <WebViewWidget url={`agreement/invite?p=${EnvConfig.get('REQUEST_PACKAGE_MARK', 1)}`} />
      </div>
      <p className={styles.hint}>请下滑认真阅读</p>
      <div className={styles.buttons}>
        <button type="button" className={styles.refuse} onClick={() => close(false)}>
          我拒绝
        </button>
        <button
          type="button"
          className={cx(styles.agree, !mayAgree && styles.waiting)}
          aria-disabled={!mayAgree}
          onClick={() => mayAgree && close(true)}
        >
          {mayAgree ? '我同意' : `我同意(${left}s)`}
        </button>
      </div>
    </div>
  )
}
