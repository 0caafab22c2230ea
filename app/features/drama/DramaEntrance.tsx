import { Navigator } from '@/navigation/navigator'
import { DramaManager } from '@/services/drama/dramaManager'
import { Floating } from '@/ui/Floating'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './DramaEntrance.module.css'

/** The floating button that opens the short dramas, at the edge of chats. */
export default observer(function DramaEntrance() {
  return (
    <Floating top={170} bottom={170} aboveFoot atLeft isHidden={!DramaManager.showsEntrance}>
      <button
        type="button"
        className={styles.entrance}
        aria-label="短剧"
        onClick={() => void Navigator.push('DRAMA_PAGE')}
      >
        <img src={picture('drama/entrance')} alt="" />
      </button>
    </Floating>
  )
})
