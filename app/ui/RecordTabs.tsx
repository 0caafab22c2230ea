import { type ReactNode, useEffect, useState } from 'react'
import type { PagedList } from '@/core/pagedList'
import { AppBar } from './AppBar'
import { PagedRows } from './PagedRows'
import styles from './RecordTabs.module.css'
import { TabTitles } from './TabTitles'

const titles = ['全部', '收入', '支出']

interface Props<Item> {
  title: string
  /** Makes the list of a tab. `type`: 0 all records, 1 income, 2 expenses. */
  records: (type: number) => PagedList<Item>
  render: (item: Item) => ReactNode
  onBack: () => void
}

/** The page with the records of the user's coins or points. Each of its lists loads when it is first shown. */
export function RecordTabs<Item>({ title, records, render, onBack }: Props<Item>) {
  const [lists] = useState(() => titles.map((_, type) => records(type)))
  const [index, setIndex] = useState(0)
  useEffect(() => {
    const list = lists[index]!
    if (!list.isLoaded && !list.isLoading) void list.refresh()
  }, [lists, index])
  return (
    <>
      <AppBar title={title} onBack={onBack} />
      <TabTitles titles={titles} index={index} onTap={setIndex} />
      {lists.map((list, type) => (
        <main key={type} className={styles.list} hidden={type !== index}>
          <PagedRows list={list} render={render} />
        </main>
      ))}
    </>
  )
}
