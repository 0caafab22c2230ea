import { type ReactNode, useState } from 'react'
import { cx } from '@/ui/cx'
import styles from './KeptTabs.module.css'

interface Props {
  count: number
  /** The tab that shows. */
  index: number
  render: (index: number) => ReactNode
}

/** The contents of tabs. Each is made when it first shows, and keeps its rows and its place from then on. */
export function KeptTabs({ count, index, render }: Props) {
  const [made, setMade] = useState(new Set([index]))
  if (!made.has(index)) setMade(new Set([...made, index]))
  return (
    <main className={styles.tabs}>
      {Array.from(
        { length: count },
        (_, at) =>
          made.has(at) && (
            <section key={at} role="tabpanel" className={cx(styles.tab, at !== index && styles.hidden)}>
              {render(at)}
            </section>
          ),
      )}
    </main>
  )
}
