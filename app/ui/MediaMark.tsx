import { Icon } from './Icon'
import styles from './MediaMark.module.css'

interface Props {
  name: 'play' | 'pause'
  label?: string
}

/** Stands on the middle of a video: what it waits for. */
export const MediaMark = ({ name, label }: Props) => (
  <span className={styles.mark}>
    <Icon name={name} size={30} label={label} />
  </span>
)
