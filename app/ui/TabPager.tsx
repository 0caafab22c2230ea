import type { ReactNode } from 'react'
import { SwipedTabs } from './SwipedTabs'
import { TabTitles } from './TabTitles'
import styles from './TabPager.module.css'

interface Props {
  tabs: { title: string; content: ReactNode }[]
  index: number
  /** Another tab has come into view. */
  onIndex: (index: number) => void
}

/** Tabs side by side under their titles, which a finger moves too. */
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
