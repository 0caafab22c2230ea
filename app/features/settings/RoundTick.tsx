import { Icon } from '@/ui/Icon'
import { cx } from '@/ui/cx'
import styles from './RoundTick.module.css'

interface Props {
  /** The text beside the checkbox, for screen readers. */
  name: string
  isOn: boolean
  onChange: (isOn: boolean) => void
}

/** A checkbox for serious decisions: only a tap on the box itself sets it, not one on the text beside it. */
export const RoundTick = ({ name, isOn, onChange }: Props) => (
  <button
    type="button"
    role="checkbox"
    aria-label={name}
    aria-checked={isOn}
    className={cx(styles.tick, isOn && styles.on)}
    onClick={() => onChange(!isOn)}
  >
    <span>
      <Icon name="check" size={12} />
    </span>
  </button>
)
