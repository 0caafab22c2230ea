import type { MouseEvent } from 'react'
import { cx } from './cx'
import styles from './SmallButton.module.css'
import { useRunning } from './useRunning'

interface Props {
  /** Grey instead of coloured, for example if the person is already followed. */
  quiet?: boolean
  /** While this action runs, further taps are ignored. */
  onTap: () => unknown
  children: string
}

/** The button at the end of a row. A tap on it does not count as a tap on the row. */
export function SmallButton({ quiet, onTap, children }: Props) {
  const [tap, running] = useRunning(onTap)
  const onClick = (event: MouseEvent) => {
    event.stopPropagation()
    tap()
  }
  return (
    <button
      type="button"
      className={cx(styles.button, quiet && styles.quiet, running && styles.running)}
      onClick={onClick}
    >
      {children}
    </button>
  )
}
