import { cx } from '@/ui/cx'
import { KivImg } from '@/ui/KivImg'
import { rem } from '@/ui/rem'
import { WaterRipple } from '@/ui/WaterRipple'
import styles from './CallAvatarWithRipple.module.css'

interface Props {
  avatar: string
  /** Diameter, in px on a 375 px wide screen. */
  avatarSize: number
  /** Side of the area for the rings, in px on a 375 px wide screen. Without rings it stays empty. */
  rippleSize: number
  showRipple?: boolean
  showBorder?: boolean
}

/** A round portrait. With `showRipple`, rings spread behind it. */
export const CallAvatarWithRipple = ({ avatar, avatarSize, rippleSize, showRipple, showBorder }: Props) => (
  <div className={styles.area} style={{ width: rem(rippleSize), height: rem(rippleSize) }}>
    {showRipple && <WaterRipple />}
    <KivImg
      url={avatar}
      width={avatarSize}
      height={avatarSize}
      className={cx(styles.avatar, showBorder && styles.border)}
    />
  </div>
)
