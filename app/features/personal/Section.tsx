import type { ReactNode } from 'react'
import styles from './Section.module.css'

interface Props {
  title: ReactNode
  /** Shown at the right end of the title line. */
  action?: ReactNode
  children: ReactNode
}

/** One titled part of the page. */
export const Section = ({ title, action, children }: Props) => (
  <section>
    <header className={styles.header}>
      <h2 className={styles.title}>{title}</h2>
      {action}
    </header>
    {children}
  </section>
)
