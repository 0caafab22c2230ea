import { useEffect, useRef } from 'react'
import { cx } from './cx'
import styles from './PinField.module.css'

const LENGTH = 4

interface Props {
  /** The name of the field, for screen readers. */
  name: string
  value: string
  onChange: (value: string) => void
  /** The code is a password: it consists of digits, and the boxes show dots. */
  masked?: boolean
}

/** Four boxes for a short code. One field lies over them, so that a code can be pasted, or taken over from an SMS. */
export function PinField({ name, value, onChange, masked }: Props) {
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => field.current!.focus({ preventScroll: true }), [])
  return (
    <div className={styles.pin}>
      {Array.from({ length: LENGTH }, (_, place) => (
        <span
          key={place}
          className={cx(styles.box, place === Math.min(value.length, LENGTH - 1) && styles.active)}
          aria-hidden="true"
        >
          {value[place] && (masked ? <i className={styles.dot} /> : value[place])}
        </span>
      ))}
      <input
        ref={field}
        aria-label={name}
        type={masked ? 'password' : 'text'}
        inputMode="numeric"
        autoComplete={masked ? 'off' : 'one-time-code'}
        value={value}
        onInput={({ currentTarget: field }) => {
          field.value = (masked ? field.value.replace(/\D/g, '') : field.value.trim()).slice(0, LENGTH)
          onChange(field.value)
        }}
      />
    </div>
  )
}
