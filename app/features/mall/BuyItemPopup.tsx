import type { ItemListChild } from '@contract/records/wallet'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { type ItemKind, ItemManager } from '@/services/mall/itemManager'
import { buy, termOf } from '@/services/mall/market'
import { tellFailure } from '@/services/tellFailure'
import { LGBtn } from '@/ui/LGBtn'
import styles from './BuyItemPopup.module.css'
import { ItemPicture } from './ItemPicture'

interface Props extends PopupProps {
  kind: ItemKind
  item: ItemListChild
}

/** Shows the price of an item and how long it lasts, and sells it. */
export default function BuyItemPopup({ kind, item, close }: Props) {
  const pay = async () => {
    try {
      await buy(item)
      Toast.show('购买成功', 'bottom')
      close()
    } catch (error) {
      tellFailure(error)
      // The user may have bought the item in another window, so the list of owned items is loaded again.
      ItemManager.resetOwnData()
    }
  }
  return (
    <div className={styles.card}>
      <ItemPicture kind={kind} item={item} size={70} />
      <h2 className={styles.name}>{item.name}</h2>
      <p className={styles.term}>有效期:{termOf(item)}</p>
      <LGBtn height={44} titleSize={16} onTap={pay}>
        支付{item.price}金豆
      </LGBtn>
    </div>
  )
}
