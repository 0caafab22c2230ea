import type { CSSProperties } from 'react'
import styles from './StrengthSlider.module.css'

/** How strong an effect is, from 0 to 100, with the number over the knob. */
export const StrengthSlider = ({
  percent,
  onChange,
}: {
  percent: number
  onChange: (percent: number) => void
}) => (
  <div className={styles.slider} style={{ '--part': percent / 100 } as CSSProperties}>
    <output className={styles.number}>{percent}</output>
    <input
      type="range"
      aria-label="强度"
      min={0}
      max={100}
      value={percent}
      onChange={({ currentTarget }) => onChange(currentTarget.valueAsNumber)}
    />
  </div>
)
