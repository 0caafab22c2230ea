import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import type { PopupProps } from '@/navigation/present'
import type { CashierOrder } from '@/platform/cashier'
import { RechargeData } from '@/services/wallet/rechargeData'
import { SheetFrame } from '@/ui/SheetFrame'

const RETRY = 1000

/** The page of the payment provider. Closes when the order is no longer open, with true if it is known to be paid. */
export default function CashierBS({ order, close }: PopupProps<boolean> & { order: CashierOrder }) {
  const frame = useRef<HTMLIFrameElement>(null)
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
    // `curRechargeWay` becomes null when the server has credited a purchase. This asks whether it was this order, since
    // the provider's page may not report the payment.
    const stop = reaction(() => RechargeData.curRechargeWay, ask)
    return () => {
      stop()
      clearTimeout(timer)
    }
  }, [order, close])
  return <SheetFrame frame={frame} title="收银台" address={order.address} />
}
