import type { ReactNode } from 'react'
import { cx } from './cx'
import styles from './PageBody.module.css'

interface Props {
  className?: string
  /** 0 where nothing in it takes the focus: so the keyboard can scroll it. */
  tabIndex?: 0
  /** It takes no input for now. */
  inert?: boolean
  children: ReactNode
}

/** What lies under the bar of a page. It scrolls when there is more of it than fits. */
export const PageBody = ({ className, tabIndex, inert, children }: Props) => (
  <main className={cx(styles.body, className)} tabIndex={tabIndex} inert={inert}>
    {children}
  </main>
)
