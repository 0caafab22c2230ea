import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { VideoFlipManager } from '@/services/match/videoFlipManager'
import { Floating } from '@/ui/Floating'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import styles from './windows.module.css'

/** The small window of a dial-out (a call to several women) whose popup is closed. A tap opens the popup again. */
export const VideoFlipFloating = observer(function VideoFlipFloating() {
  const { dialOut } = VideoFlipManager
  const open = () => dialOut && void Popup.showVideoFlipPopup(dialOut.offer)
  return (
    <Floating top={40} bottom={60} place={0.6} isHidden={!dialOut || layers.isPopupShowing}>
      <button type="button" className={styles.flip} onClick={open}>
        <Icon name="video" size={20} />
        视频速配
      </button>
    </Floating>
  )
})
