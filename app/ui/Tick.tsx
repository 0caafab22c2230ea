import styles from './Tick.module.css'

interface Props {
  isOn: boolean
  onChange: (isOn: boolean) => void
  /** What the tick stands for; a tap on it counts too. */
  children: string
}

/** A small tick box with its text. */
export const Tick = ({ isOn, onChange, children }: Props) => (
  <label className={styles.tick}>
    <input type="checkbox" checked={isOn} onChange={(event) => onChange(event.currentTarget.checked)} />
    {children}
  </label>
)
