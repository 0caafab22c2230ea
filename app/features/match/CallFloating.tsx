import { VIDEO } from '@contract/codes'
import { GrabChatManager } from '@/services/match/grabChatManager'
import { Floating } from '@/ui/Floating'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import styles from './windows.module.css'

/** The small window on other pages, while the user waits for a random match. A tap leads back to the match page. */
export const CallFloating = observer(function CallFloating() {
  const { type, isInBackground, openPage } = GrabChatManager
  return (
    <Floating bothSides aboveSheets top={40} bottom={60} place={0.6} isHidden={!isInBackground}>
      <button type="button" className={styles.match} onClick={openPage}>
        <span className={styles.symbol}>
          <Icon name={type === VIDEO ? 'video' : 'phone'} size={24} />
        </span>
        匹配中
      </button>
    </Floating>
  )
})
