import { type ReactNode, useState } from 'react'
import { KeptTab } from '@/ui/KeptTab'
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
            <KeptTab key={at} role="tabpanel" className={styles.tab} isShown={at === index}>
              {render(at)}
            </KeptTab>
          ),
      )}
    </main>
  )
}
