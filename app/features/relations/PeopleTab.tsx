import type { UserSimpleListItem } from '@contract/records/discovery'
import type { ReactNode } from 'react'
import { PagedRows } from '@/ui/PagedRows'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import type { People } from './peopleList'
import { Person } from './Person'

export interface TabProps {
  list: People
  /** Whether members are marked with the VIP badge. */
  showsVip?: boolean
  /** Draws the right end of a row, for example a button. */
  end: (person: UserSimpleListItem) => ReactNode
}

/** One of the lists on a page (`PeopleTabs`). It loads when it first comes into view. */
export function PeopleTab({ list, showsVip, end }: TabProps) {
  useScreen(() => ({ start: () => void list.refresh() }))
  return (
    <PullToRefresh onRefresh={list.refresh}>
      <PagedRows
        list={list}
        render={(person) => <Person person={person} showsVip={showsVip} end={end(person)} />}
      />
    </PullToRefresh>
  )
}
