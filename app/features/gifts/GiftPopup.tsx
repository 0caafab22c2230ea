/*
 * Draws the sheet for giving gifts: tabs on top, the gifts of the current tab in the middle, and
 * the coin balance, the count menu and the send button at the foot. The sheet keeps no choice of
 * its own. Taps go to one `GiftPanel`, and the observers draw again from what the panel and its
 * current tab hold. The gift area is keyed by the tab's title, so a switch of tabs mounts it anew
 * and its pages open at that tab's selected gift.
 */
import type { GiftItem } from '@contract/records/gifts'
import type { SendMsgWayEnum } from '@/core/enums'
import { Popup } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { GiftPanel, type GiftReceiver } from '@/services/gifts/giftPanel'
import type { GiftTab } from '@/services/gifts/giftTab'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { LoadingPage } from '@/ui/LoadingPage'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import { CountMenu } from './CountMenu'
import { GiftCell } from './GiftCell'
import { GiftPages } from './GiftPages'
import styles from './GiftPopup.module.css'

interface Props extends PopupProps {
  /**
   * Handed to the panel together with `way` when the panel is created.
   */
  receiver: GiftReceiver
  way: SendMsgWayEnum
}

/** The gifts of one tab, or why there are none. */
const Gifts = observer(function Gifts({ panel, tab }: { panel: GiftPanel; tab: GiftTab }) {
  const { items, hasFailed, load, selected } = tab
  // Without a list the tab is either still loading or has failed, and only a failure offers a
  // retry. An empty list is a finished load and is handled next.
  if (!items) return <LoadingPage onRetry={hasFailed ? () => void load() : undefined} />
  if (items.length === 0) return <NullDataView />
  // Only gifts in the catalogue tab can appear locked, when the panel's intimacy is below the
  // gift's limit: 50 against a limit of 100 locks, 100 against 100 does not. A tap on a locked
  // gift still reaches `choose`.
  const draw = (gift: GiftItem) => (
    <GiftCell
      key={gift.id}
      gift={gift}
      isSelected={gift.id === selected?.id}
      isLocked={tab === panel.catalogue && panel.intimacy < gift.limit_intimacy}
      onTap={() => void panel.choose(gift)}
    />
  )
  return <GiftPages items={items} first={selected?.id} draw={draw} />
})

/** The sheet from which the user gives gifts. It stays open after a gift, so that the user can give another. */
export default observer(function GiftPopup({ receiver, way, close }: Props) {
  // The panel receives `close`, so it can end the sheet itself; nothing in this component calls
  // it.
  const panel = useScreen(() => new GiftPanel(receiver, way, close))
  // `send` is passed without its panel, so it has to work detached. The button is marked busy
  // while this call runs or while the panel reports `isGiving`.
  const [send, isSending] = useRunning(panel.send)
  const { tab, tabs } = panel
  return (
    <div className={styles.panel}>
      <div className={styles.tabs} role="tablist">
        {tabs.map((other) => (
          <button
            key={other.title}
            type="button"
            role="tab"
            aria-selected={other === tab}
            onClick={() => (panel.tab = other)}
          >
            {other.title}
          </button>
        ))}
      </div>
      <div key={tab.title} className={styles.gifts} role="tabpanel">
        <Gifts panel={panel} tab={tab} />
      </div>
      <footer className={styles.foot}>
        <button
          type="button"
          className={styles.balance}
          onClick={() => void Popup.showRechargeBS('GIFT_POPUP')}
        >
          <img src={picture('common/coin')} alt="" />
          <b>{UserModel.coin ?? 0}</b>
          <span>
            充值
            <Icon name="arrow_right" size={10} />
          </span>
        </button>
        <div className={cx(styles.give, !tab.selected && styles.idle)}>
          <CountMenu tab={tab} />
          <button
            type="button"
            className={styles.send}
            aria-busy={isSending || panel.isGiving}
            onClick={() => send()}
          >
            赠送
          </button>
        </div>
      </footer>
    </div>
  )
})
