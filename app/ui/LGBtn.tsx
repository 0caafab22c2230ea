import type { ReactNode } from 'react'
import { cx } from './cx'
import styles from './LGBtn.module.css'
import { rem } from './rem'
import { useRunning } from './useRunning'

interface Props {
  /** In px on a 375 px wide screen; as wide as its surroundings when left out. */
  width?: number
  height?: number
  /** Text size in px on a 375 px wide screen. */
  titleSize?: number
  /** Of the gradient, from left to right. */
  colors?: [string, string]
  /** White with a border. */
  outlined?: boolean
  /** Looks disabled, but still reacts to taps. */
  faded?: boolean
  /** While this action runs, the button is paler and ignores further taps. */
  onTap: () => unknown
  children: ReactNode
}

/** The pill-shaped button with the orange gradient. */
export function LGBtn({
  width,
  height = 45,
  titleSize = 18,
  colors,
  outlined,
  faded,
  onTap,
  children,
}: Props) {
  const [tap, running] = useRunning(onTap)
  return (
    <button
      type="button"
      className={cx(
        styles.button,
        outlined && styles.outlined,
        faded && styles.faded,
        running && styles.running,
      )}
      style={{
        width: rem(width),
        height: rem(height),
        fontSize: rem(titleSize),
        background: colors && `linear-gradient(90deg, ${colors.join()})`,
      }}
      onClick={() => tap()}
    >
      {children}
    </button>
  )
}
