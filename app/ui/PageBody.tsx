import type { ReactNode } from 'react'
import { cx } from './cx'
import styles from './PageBody.module.css'

/** What lies under the bar of a page. It scrolls when there is more of it than fits. */
export const PageBody = ({ className, children }: { className?: string; children: ReactNode }) => (
  <main className={cx(styles.body, className)}>{children}</main>
)
