import styles from './Tick.module.css'

interface Props {
  isOn: boolean
  onChange: (isOn: boolean) => void
  /** The text beside the box. A tap on the text changes the tick, too. */
  children: string
}

/** A small tick box with its text. */
export const Tick = ({ isOn, onChange, children }: Props) => (
  <label className={styles.tick}>
    <input type="checkbox" checked={isOn} onChange={(event) => onChange(event.currentTarget.checked)} />
    {children}
  </label>
)
