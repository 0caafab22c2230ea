import type { ReactNode } from 'react'
import { SwipedTabs } from './SwipedTabs'
import { TabTitles } from './TabTitles'
import styles from './TabPager.module.css'

interface Props {
  tabs: { title: string; content: ReactNode }[]
  index: number
  /** The user has opened another tab. */
  onIndex: (index: number) => void
}

/** Tabs with their titles above. The user changes the tab by a tap on a title, or by swiping. */
export const TabPager = ({ tabs, index, onIndex }: Props) => (
  <>
    <TabTitles titles={tabs.map(({ title }) => title)} index={index} onTap={onIndex} />
    <SwipedTabs index={index} onIndex={onIndex}>
      {tabs.map(({ title, content }) => (
        <div key={title} className={styles.tab}>
          {content}
        </div>
      ))}
    </SwipedTabs>
  </>
)
