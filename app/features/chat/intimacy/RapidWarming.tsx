import type { ReactNode } from 'react'
import type { RapidWarmingParams } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { ChatSetting } from '@/services/chat/chatSetting'
import { missingTo } from '@/services/chat/intimacyLevels'
import { UserIntimacyModel } from '@/services/chat/peerModels'
import { cx } from '@/ui/cx'
import { MarkedLines } from '@/ui/MarkedText'
import { observer } from '@/ui/observer'
import { PairHead } from './PairHead'
import styles from './RapidWarming.module.css'

interface Props extends PopupProps<boolean>, RapidWarmingParams {
  /** Lines under the heading, separated by ";"; may be empty. Without `tips`, the heading names the required level. */
  tips?: string
  /** Whether the sheet was opened from the input bar of the chat. Its button then leads back there. */
  isInChat?: boolean
}

/** Tells the user how much intimacy is missing before the pair may use a feature. */
export default observer(function RapidWarming(props: Props) {
  const { toUserId, toAvatar, feature, limit, tips, isInChat, close } = props
  const missing = missingTo(limit, UserIntimacyModel.get(toUserId))
  const need: ReactNode =
    tips === undefined ? (
      <>
        <h2>
          达到【{ChatSetting.levelName(limit)}】关系才能开启{feature}哦～
        </h2>
        <p>当前还差:{missing}</p>
      </>
    ) : (
      <>
        <h2>
          还差{missing}倾诉值才能开启{feature}功能哦～
        </h2>
        <div className={styles.tips}>
          <MarkedLines text={tips} />
        </div>
      </>
    )
  return (
    <div>
      <div className={styles.sheet}>
        <PairHead toUserId={toUserId} toAvatar={toAvatar} />
        {need}
        <button
          type="button"
          className={cx(styles.button, isInChat && styles.back)}
          onClick={() => close(true)}
        >
          {isInChat ? '去聊天' : '我知道了'}
        </button>
      </div>
    </div>
  )
})
