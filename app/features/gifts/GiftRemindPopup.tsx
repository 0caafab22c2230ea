/*
 * Shows a warning with two buttons and closes with the user's answer, 'chat' or 'give'. It gives
 * nothing itself: whoever opened it has to act on the result.
 */
import { SystemConfig } from '@/core/systemConfig'
import type { PopupProps } from '@/navigation/present'
import styles from './GiftRemindPopup.module.css'

/** Asks before a costly gift is given. */
export default function GiftRemindPopup({ close }: PopupProps<'chat' | 'give'>) {
  return (
    <div>
      <div className={styles.sheet}>
        <h2>当前所选礼物消耗过大,确定要赠送吗?</h2>
        <p>{SystemConfig.getWarningTip}</p>
        <div className={styles.buttons}>
          <button type="button" onClick={() => close('chat')}>
            继续聊天
          </button>
          <button type="button" onClick={() => close('give')}>
            继续赠送
          </button>
        </div>
      </div>
    </div>
  )
}
