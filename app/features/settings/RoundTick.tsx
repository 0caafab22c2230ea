import { Icon } from '@/ui/Icon'
import { cx } from '@/ui/cx'
import styles from './RoundTick.module.css'

interface Props {
  /** What it confirms, for screen readers. */
  name: string
  isOn: boolean
  onChange: (isOn: boolean) => void
}

/** A tick for something that is not to be done by mistake: the text beside it does not set it. */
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
