import { COSManager } from '@/services/media/cosManager'
import { withCurrentAvatar } from '@/services/defaultAvatar'
import { cx } from '@/ui/cx'
import { observer } from '@/ui/observer'
import styles from './CallGlassBg.module.css'

/** Fills the parent element with a portrait. With `blur`, it looks as if behind frosted glass. */
export const CallGlassBg = observer(function CallGlassBg({
  avatar,
  blur,
}: {
  avatar: string
  blur?: boolean
}) {
  return (
    <div className={cx(styles.glass, blur && styles.blur)}>
      {avatar && <img src={COSManager.cosAuth(withCurrentAvatar(avatar))} alt="" />}
    </div>
  )
})
