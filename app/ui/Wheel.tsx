import { useLayoutEffect, useRef } from 'react'
import styles from './Wheel.module.css'

interface Props {
  /** The name of the wheel, for screen readers. */
  name: string
  labels: string[]
  /** The row in the middle. */
  index: number
  onChange: (index: number) => void
}

const VISIBLE_ROWS = 5

const rowHeight = (wheel: HTMLElement) => wheel.getBoundingClientRect().height / VISIBLE_ROWS
const middleRow = (wheel: HTMLElement) => Math.round(wheel.scrollTop / rowHeight(wheel))

/** One column of a picker. It turns by finger, mouse wheel and arrow keys and rests on a row. */
export function Wheel({ name, labels, index, onChange }: Props) {
  const ref = useRef<HTMLDivElement>(null)
  // Scrolls only if another row is in the middle, so as not to stop a wheel that is still turning.
  useLayoutEffect(() => {
    const wheel = ref.current!
    if (middleRow(wheel) !== index) wheel.scrollTop = index * rowHeight(wheel)
  }, [index])

  const scrolled = () => {
    const row = Math.min(middleRow(ref.current!), labels.length - 1)
    if (row !== index) onChange(row)
  }
  const turnTo = (row: number) =>
    ref.current!.scrollTo({ top: row * rowHeight(ref.current!), behavior: 'smooth' })
  return (
    <div ref={ref} className={styles.wheel} role="listbox" aria-label={name} tabIndex={0} onScroll={scrolled}>
      {labels.map((label, row) => (
        <div
          key={row}
          className={styles.row}
          role="option"
          aria-selected={row === index}
          onClick={() => turnTo(row)}
        >
          {label}
        </div>
      ))}
    </div>
  )
}
