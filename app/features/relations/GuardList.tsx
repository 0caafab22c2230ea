/*
 * Shows the user's guards and the people the user guards in two tabs. `GuardListState` creates
 * both lists but requests neither; each `Guards` panel refreshes its own. As `KeptTabs` creates a
 * panel only when first shown, the second list is not requested until its tab is opened. `index`
 * ties the titles to the contents.
 */
import type { UserSimpleListItem } from '@contract/records/discovery'
import { useState } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AgeBirthdayComp } from '@/ui/AgeBirthdayComp'
import { AppBar } from '@/ui/AppBar'
import { Nickname } from '@/ui/Nickname'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { PagedRows } from '@/ui/PagedRows'
import { TabTitles } from '@/ui/TabTitles'
import { useScreen } from '@/ui/useScreen'
import { GuardAngel } from './GuardAngel'
import { GuardHelp } from './GuardHelp'
import styles from './GuardList.module.css'
import { GuardRow } from './GuardRow'
import { KeptTabs } from './KeptTabs'
import { type People, peopleList } from './peopleList'

const SMALL = 2

class GuardListState {
  readonly guards = peopleList(Net.guardMineList)
  readonly guarded = peopleList(Net.iGuardList)
}

/** The list of the user's guards, or of the people whom the user guards. It loads when it first comes into view. */
const Guards = observer(function Guards({ list, hasAngel = false }: { list: People; hasAngel?: boolean }) {
  // The screen state here is just a `start`, because the page owns the list and passes it in.
  useScreen(() => ({ start: () => void list.refresh() }))
  const row = (guard: UserSimpleListItem) => {
    // Counts from 0 and compares by identity, so `guard` must be the very object in `list.items`;
    // a copy would give -1.
    const rank = list.items.indexOf(guard)
    // Without `hasAngel`, the first person gets an ordinary row with the first medal. In those
    // rows `Nickname` receives a copy with fixed flags, so the guard's own `group_flg` and
    // `member_flg` have no effect on the name.
    if (hasAngel && rank === 0) return <GuardAngel guard={guard} />
    return (
      <GuardRow
        guard={guard}
        rank={rank}
        end={
          <>
            <span className={styles.title}>守护值</span>
            <span className={styles.value}>{String(guard.exp)}℃</span>
          </>
        }
      >
        <Nickname user={{ ...guard, group_flg: 1, member_flg: 0 }} />
        <AgeBirthdayComp birthday={guard.birthday} sex={guard.sex} chipSize={SMALL} />
      </GuardRow>
    )
  }
  return (
    <PageBody>
      <PagedRows list={list} render={row} />
    </PageBody>
  )
})

/** The user's guards, and the people whom the user guards. */
export default function GuardList({ close }: PageProps) {
  const { guards, guarded } = useScreen(() => new GuardListState())
  const [index, setIndex] = useState(0)
  return (
    <>
      <AppBar
        title={<TabTitles titles={['守护我的', '我守护的']} index={index} onTap={setIndex} large />}
        onBack={() => close()}
      >
        <GuardHelp />
      </AppBar>
      <KeptTabs
        count={2}
        index={index}
        render={(at) => (at === 0 ? <Guards list={guards} hasAngel /> : <Guards list={guarded} />)}
      />
    </>
  )
}
