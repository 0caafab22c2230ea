import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { observer } from '@/ui/observer'
import { CallFloating } from './CallFloating'
import styles from './cards.module.css'
import { GrabChatFloat } from './GrabChatFloat'
import { VideoFlipFloat } from './VideoFlipFloat'
import { VideoFlipFloating } from './VideoFlipFloating'

/** Shows above the pages: cards of men who want a call, and the small windows of the user's own searches. */
export default observer(function MatchOverlay() {
  return (
    <>
      {Navigator.isOnRoot && !layers.isPopupShowing && (
        <div className={styles.cards}>
          <GrabChatFloat />
          <VideoFlipFloat />
        </div>
      )}
      <CallFloating />
      <VideoFlipFloating />
    </>
  )
})
