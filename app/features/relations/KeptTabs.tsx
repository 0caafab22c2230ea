import { type ReactNode, useState } from 'react'
import { cx } from '@/ui/cx'
import styles from './KeptTabs.module.css'

interface Props {
  count: number
  /** The tab that is shown. */
  index: number
  render: (index: number) => ReactNode
}

/** The contents of tabs. Each is created when it is first shown, and then keeps its rows and scroll position. */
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
