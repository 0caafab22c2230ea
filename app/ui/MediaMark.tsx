import { Icon } from './Icon'
import styles from './MediaMark.module.css'

interface Props {
  name: 'play' | 'pause'
  label?: string
}

/** The play or pause symbol in the middle of a video. */
export const MediaMark = ({ name, label }: Props) => (
  <span className={styles.mark}>
    <Icon name={name} size={30} label={label} />
  </span>
)
