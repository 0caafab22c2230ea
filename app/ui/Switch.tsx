import { cx } from './cx'
import styles from './Switch.module.css'
import { useRunning } from './useRunning'

interface Props {
  /** What it switches, for screen readers. */
  name: string
  /** Changes when the switching has succeeded. */
  isOn: boolean
  onSwitch: (isOn: boolean) => Promise<unknown>
}

/** Turns something on and off. While that runs, further taps are ignored. */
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
