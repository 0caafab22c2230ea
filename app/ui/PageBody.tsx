import type { ReactNode } from 'react'
import { cx } from './cx'
import styles from './PageBody.module.css'

interface Props {
  className?: string
  /** 0 if the page has no buttons or fields: it then takes the focus itself, so that the keyboard can scroll it. */
  tabIndex?: 0
  /** Whether the page ignores taps and keys. */
  inert?: boolean
  children: ReactNode
}

/** The content of a page, below its bar. It scrolls if it is too long. */
export const PageBody = ({ className, tabIndex, inert, children }: Props) => (
  <main className={cx(styles.body, className)} tabIndex={tabIndex} inert={inert}>
    {children}
  </main>
)
