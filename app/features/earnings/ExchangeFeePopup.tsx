import { formatReal } from '@/core/text'
import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './ExchangeFeePopup.module.css'

interface Props extends PopupProps {
  /** Points. */
  fee: number
  desc: string
  /** Closes the popup once the withdrawal is booked. */
  pay: (close: () => void) => Promise<void>
}

/** What a withdrawal costs, before it is booked. */
export default function ExchangeFeePopup({ fee, desc, pay, close }: Props) {
  const buttons = (
    <>
      <CardBtn outlined width={112} onTap={() => close()}>
        取消
      </CardBtn>
      <CardBtn width={112} onTap={() => pay(close)}>
        确认
      </CardBtn>
    </>
  )
  return (
    <Card title="确认兑换" tone="dark" buttons={buttons}>
      本次兑换服务费为<b className={styles.fee}> {formatReal(fee)} </b>积分
      <small className={styles.desc}>{desc}</small>
    </Card>
  )
}
