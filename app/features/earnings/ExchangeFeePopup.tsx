import { formatReal } from '@/core/text'
import type { PopupProps } from '@/navigation/present'
import { Card, CardBtns } from '@/ui/popup/Card'
import styles from './ExchangeFeePopup.module.css'

interface Props extends PopupProps {
  /** Points. */
  fee: number
  desc: string
  /** Books the withdrawal. Closes the popup, unless the booking has failed. */
  pay: (close: () => void) => Promise<void>
}

/** What a withdrawal costs, before it is booked. */
export default function ExchangeFeePopup({ fee, desc, pay, close }: Props) {
  const buttons = <CardBtns other={['取消', () => close()]} main={['确认', () => pay(close)]} />
  return (
    <Card title="确认兑换" tone="dark" buttons={buttons}>
      本次兑换服务费为<b className={styles.fee}> {formatReal(fee)} </b>积分
      <small className={styles.desc}>{desc}</small>
    </Card>
  )
}
