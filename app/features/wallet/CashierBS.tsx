import { reaction } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import type { CashierOrder } from '@/platform/cashier'
import { RechargeData } from '@/services/wallet/rechargeData'
import { LoadingPage } from '@/ui/LoadingPage'
import styles from './CashierBS.module.css'

const RETRY = 1000

/** The page of the payment provider, until it has nothing more to do. True when the order is known to be paid. */
export default function CashierBS({ order, close }: PopupProps<boolean> & { order: CashierOrder }) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [isLoaded, setIsLoaded] = useState(false)
  useEffect(() => order.onDone(frame.current!.contentWindow!, () => close()), [order, close])
  useEffect(() => {
    let timer = 0
    const ask = async () => {
      try {
        if (await order.isPaid()) close(true)
      } catch {
        timer = window.setTimeout(ask, RETRY)
      }
    }
    // The page may have missed the answer to a payment that the server has told of: of this one, or of one before.
    const stop = reaction(() => RechargeData.curRechargeWay, ask)
    return () => {
      stop()
      clearTimeout(timer)
    }
  }, [order, close])
  return (
    <div className={styles.sheet}>
      {!isLoaded && (
        <div className={styles.waiting}>
          <LoadingPage />
        </div>
      )}
      <iframe
        ref={frame}
        className={styles.frame}
        title="收银台"
        src={order.address}
        onLoad={() => setIsLoaded(true)}
        // oxlint-disable-next-line react/iframe-missing-sandbox -- one of our own pages
        sandbox="allow-scripts allow-same-origin"
      />
    </div>
  )
}
