import type { ExchangeItem } from '@contract/records/earnings'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import type { PopupProps } from '@/navigation/present'
import { book, tellUnsure } from '@/services/earnings/exchange'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'
import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import styles from './ExchangeCoinPopup.module.css'

/** Asks for confirmation, and then exchanges points for coins. */
export default function ExchangeCoinPopup({
  item: { id, num, score },
  close,
}: PopupProps & { item: ExchangeItem }) {
  const pay = async () => {
    const { topPage } = layers
    try {
      const isBooked = await book(() => Net.exchangeCoin({ id }))
      close()
      if (isBooked) return
      tellUnsure()
      if (layers.topPage === topPage) void Navigator.push('EXCHANGE_RECORD')
    } catch (error) {
      tellFailure(error)
    }
  }
  return (
    <div className={styles.card}>
      <img src={picture('common/coin')} alt="" />
      <h2>兑换{num} 金豆</h2>
      <p>消耗{score}积分</p>
      <LGBtn height={44} titleSize={16} onTap={pay}>
        支付{score}积分
      </LGBtn>
    </div>
  )
}
