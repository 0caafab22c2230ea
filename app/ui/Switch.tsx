import { cx } from './cx'
import styles from './Switch.module.css'
import { useRunning } from './useRunning'

interface Props {
  /** The name of the setting, for screen readers. */
  name: string
  /** Does not change by itself: `onSwitch` has to change the setting. */
  isOn: boolean
  onSwitch: (isOn: boolean) => Promise<unknown>
}

/** The switch of a setting. While `onSwitch` runs, further taps are ignored. */
export function Switch({ name, isOn, onSwitch }: Props) {
  const [tap] = useRunning(() => onSwitch(!isOn).then(() => true))
  return (
    <button
      type="button"
      role="switch"
      aria-label={name}
      aria-checked={isOn}
      className={cx(styles.switch, isOn && styles.on)}
      onClick={() => tap()}
    />
  )
}
