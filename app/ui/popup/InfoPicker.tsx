import { useState } from 'react'
import type { InfoPicker as Picker } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { Wheel } from '../Wheel'
import styles from './InfoPicker.module.css'
import { WheelSheet } from './WheelSheet'

interface Props extends PopupProps<number> {
  picker: Picker
  /** The option that is chosen at first. */
  index: number
}

/** Lets the user choose one of a list of options. */
export default function InfoPicker({ picker: { title, options, unit }, index, close }: Props) {
  const [chosen, choose] = useState(index)
  return (
    <WheelSheet title={title} onCancel={() => close()} onConfirm={() => close(chosen)}>
      <Wheel name={title} labels={options} index={chosen} onChange={choose} />
      {unit && (
        <span className={styles.unit} aria-hidden="true">
          {options[chosen]}
          <i>{unit}</i>
        </span>
      )}
    </WheelSheet>
  )
}
