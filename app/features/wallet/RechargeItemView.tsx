import type { RechargeWayEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { RechargeData } from '@/services/wallet/rechargeData'
import { cx } from '@/ui/cx'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './RechargeItemView.module.css'

interface Props {
  /** The id of the chosen package; 0 for none. */
  chosen: number
  onSelect: (id: number) => void
  /** Where the packs for the first recharge are offered, for reports. Without it, there is no tile for these packs. */
  firstRechargeWay?: RechargeWayEnum
}

const PLAIN = 2

/** The coin packages to choose from. */
export const RechargeItemView = observer(function RechargeItemView({
  chosen,
  onSelect,
  firstRechargeWay,
}: Props) {
  const { value: offer, hasFailed, look } = RechargeData.offer
  if (!offer) return <LoadingPage onRetry={hasFailed ? look : undefined} />
  const { recharge, first_recharge, last_recharge_price } = offer
  const hasFirst = firstRechargeWay && !SystemConfig.isAuditMode && first_recharge.length > 0
  return (
    <div className={styles.grid}>
      {hasFirst && (
        <button
          type="button"
          className={cx(styles.tile, styles.first)}
          onClick={() => void Popup.showFirstRechargePopup(first_recharge, firstRechargeWay)}
        >
          <img src={picture('recharge/libao')} alt="" />
          首充大礼包
        </button>
      )}
      {recharge.map(({ id, coin, give_coin, price, tag, tag_desc }) => (
        <button
          key={id}
          type="button"
          className={cx(styles.tile, id === chosen && styles.chosen)}
          aria-pressed={id === chosen}
          onClick={() => onSelect(id)}
        >
          <b className={styles.coins}>
            {coin} <img src={picture('common/coin')} alt="金豆" />
          </b>
          {give_coin !== 0 && <span className={styles.bonus}>送 {give_coin} 金豆</span>}
          <span className={styles.price}>¥ {price}</span>
          {tag !== PLAIN && <i className={styles.tag}>{tag_desc}</i>}
          {last_recharge_price !== 0 && last_recharge_price === price && (
            <i className={cx(styles.tag, styles.last)}>上次充值</i>
          )}
        </button>
      ))}
    </div>
  )
})
