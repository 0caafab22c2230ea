/*
 * Draws the icon, colour and text that `pageState` derives from a check's status, and offers
 * customer service when the check was refused.
 */
import { REFUSED } from '@contract/codes'
import type { UserIdentifyItem } from '@contract/records/media'
import { KeFuManager } from '@/services/help/keFuManager'
import { Icon } from '@/ui/Icon'
import { cx } from '@/ui/cx'
import styles from './CheckState.module.css'
import { pageState } from './states'

/** The state of a review, with the reason if it was refused. */
export function CheckState({ item: { status, reason } }: { item: UserIdentifyItem }) {
  // `reason` only reaches the text for a refused check. The tone is used as a CSS class name.
  const { icon, tone, text } = pageState(status, reason)
  return (
    <div className={cx(styles.state, styles[tone])} role="status">
      <Icon name={icon} size={40} />
      <p className={styles.text}>{text}</p>
      {status === REFUSED && (
        <button type="button" className={styles.service} onClick={KeFuManager.startChat}>
          如有疑问,请联系客服
        </button>
      )}
    </div>
  )
}
