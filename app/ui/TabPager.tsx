import { type ReactNode, type UIEvent, useRef } from 'react'
import styles from './TabPager.module.css'
import { TabTitles } from './TabTitles'

interface Props {
  tabs: { title: string; content: ReactNode }[]
  index: number
  /** Another tab has come into view. */
  onIndex: (index: number) => void
}

/** Tabs side by side under their titles, which a finger moves too. */
export function TabPager({ tabs, index, onIndex }: Props) {
  const pager = useRef<HTMLElement>(null)
  const scrolled = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) => {
    const shown = Math.round(scrollLeft / clientWidth)
    if (shown !== index) onIndex(shown)
  }
  const tap = (index: number) => {
    const { clientWidth } = pager.current!
    pager.current!.scrollTo({ left: index * clientWidth, behavior: 'smooth' })
  }
  return (
    <>
      <TabTitles titles={tabs.map(({ title }) => title)} index={index} onTap={tap} />
      <main ref={pager} className={styles.pager} onScroll={scrolled}>
        {tabs.map(({ title, content }) => (
          <section key={title} className={styles.tab}>
            {content}
          </section>
        ))}
      </main>
    </>
  )
}
