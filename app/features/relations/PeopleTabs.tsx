/*
 * Joins a title bar, a row of tab titles and the lists beneath through one shared index: a tap on
 * a title sets it, and both titles and lists follow.
 */
import { useState } from 'react'
import { AppBar } from '@/ui/AppBar'
import { TabTitles } from '@/ui/TabTitles'
import { KeptTabs } from './KeptTabs'
import { nearestTab } from './nearestTab'
import { PeopleTab, type TabProps } from './PeopleTab'

interface Props {
  title: string
  tabs: (TabProps & { title: string })[]
  /** The tab shown first. */
  first: number
  close: () => void
}

/** A page with several lists of people. */
export function PeopleTabs({ title, tabs, first, close }: Props) {
  // `first` counts only at the first render. With three tabs, 5 opens index 2 and -1 opens index
  // 0.
  const [index, setIndex] = useState(nearestTab(first, tabs.length))
  return (
    <>
      <AppBar title={title} onBack={() => close()} />
      <TabTitles titles={tabs.map(({ title }) => title)} index={index} onTap={setIndex} />
      <KeptTabs count={tabs.length} index={index} render={(at) => <PeopleTab {...tabs[at]} />} />
    </>
  )
}
