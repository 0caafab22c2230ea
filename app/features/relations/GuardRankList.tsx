/*
 * Ranks the guards of the user whose id is the route argument: the first on a large card, the
 * others in rows. `GuardRankState` wraps the reply in a `PagedList`, so `PagedRows` can draw it
 * like lists that come in pages.
 */
import type { UserSimpleListItem } from '@contract/records/discovery'
import { PagedList } from '@/core/pagedList'
import { parseTime } from '@/core/time'
import { chatDayDistanceSimple } from '@/core/timeTexts'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AgeBirthdayComp } from '@/ui/AgeBirthdayComp'
import { AppBar } from '@/ui/AppBar'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { PagedRows } from '@/ui/PagedRows'
import { useScreen } from '@/ui/useScreen'
import { GuardAngel } from './GuardAngel'
import { GuardHelp } from './GuardHelp'
import styles from './GuardRankList.module.css'
import { GuardRow } from './GuardRow'

/** The ranking of one user's guards. The server sends all of it in one reply. */
class GuardRankState {
  readonly guards = new PagedList<UserSimpleListItem>({
    keyOf: ({ id }) => id,
    // `next: null` says that no page follows. The arrow reads `this.userId` only when it runs, so
    // it does not matter that this field stands above the constructor.
    load: async () => ({ items: (await Net.guardRank({ id: this.userId })).list, next: null }),
  })

  constructor(private readonly userId: number) {}

  start(): void {
    void this.guards.refresh()
  }
}

export default observer(function GuardRankList({ args: userId, close }: PageProps<number>) {
  const { guards } = useScreen(() => new GuardRankState(userId))
  const row = (guard: UserSimpleListItem) => {
    // The rank is the position in the list, from 0. Nothing here sorts by `exp`, so the order of
    // the reply decides who gets the card and the medals.
    const rank = guards.items.indexOf(guard)
    if (rank === 0) return <GuardAngel guard={guard} />
    // If no time results, `since &&` leaves the time empty and the row still shows its value.
    const since = parseTime(guard.last_time)
    return (
      <GuardRow
        guard={guard}
        rank={rank}
        end={
          <div className={styles.figures}>
            <time>{since && chatDayDistanceSimple(since)}</time>
            守护值 {String(guard.exp)}℃
          </div>
        }
      >
        <h3 className={styles.name}>{guard.nickname}</h3>
        <AgeBirthdayComp birthday={guard.birthday} sex={guard.sex} />
      </GuardRow>
    )
  }
  return (
    <>
      <AppBar title="守护榜" onBack={() => close()}>
        <GuardHelp />
      </AppBar>
      <PageBody tabIndex={0}>
        <PagedRows list={guards} render={row} />
      </PageBody>
    </>
  )
})
