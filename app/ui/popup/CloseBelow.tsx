import { cx } from '../cx'
import { Icon } from '../Icon'
import styles from './CloseBelow.module.css'

interface Props {
  /** White when left out. */
  tone?: 'red' | 'dim'
  onTap: () => void
}

/** The close button below a popup: a cross in a circle. */
export const CloseBelow = ({ tone, onTap }: Props) => (
  <button type="button" className={cx(styles.close, tone && styles[tone])} aria-label="关闭" onClick={onTap}>
    <Icon name="close_circle" size={28} />
  </button>
)
