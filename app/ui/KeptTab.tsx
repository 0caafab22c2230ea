import { type CSSProperties, type ReactNode, useLayoutEffect, useState } from 'react'
import { cx } from './cx'
import styles from './KeptTab.module.css'

interface Props {
  isShown: boolean
  /** Needs a background: for a moment, the old tab covers the new one. */
  className: string | undefined
  style?: CSSProperties
  role?: 'tabpanel'
  children: ReactNode
}

/** One of several tabs in the same place. While another one is shown, it keeps its state and scroll position. */
export function KeptTab({ isShown, className, style, role, children }: Props) {
  const [isPainted, setPainted] = useState(isShown)
  if (isShown && !isPainted) setPainted(true)
  useLayoutEffect(() => {
    if (isShown) return
    // The browser needs a frame to find out which rows of the new tab are visible. Until then, the old tab covers it.
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(() => setPainted(false))
    })
    return () => cancelAnimationFrame(frame)
  }, [isShown])
  return (
    <section
      role={role}
      className={cx(styles.tab, !isShown && (isPainted ? styles.leaving : styles.hidden), className)}
      style={style}
      inert={!isShown}
    >
      {children}
    </section>
  )
}
