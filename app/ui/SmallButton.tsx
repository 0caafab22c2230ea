import type { MouseEvent } from 'react'
import { cx } from './cx'
import styles from './SmallButton.module.css'
import { useRunning } from './useRunning'

interface Props {
  /** For what is already so: grey instead of coloured. */
  quiet?: boolean
  /** Runs once at a time. */
  onTap: () => unknown
  children: string
}

/** The button at the end of a row. The row does not hear of the tap. */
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
