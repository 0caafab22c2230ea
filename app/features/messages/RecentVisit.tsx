import type { RecentVisitItem } from '@contract/records/discovery'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { PagedRows } from '@/ui/PagedRows'
import { PersonRow } from '@/ui/PersonRow'
import { PersonTags } from '@/ui/PersonTags'
import { CommonUserAvatar } from '@/ui/UserAvatar'
import { useScreen } from '@/ui/useScreen'
import styles from './RecentVisit.module.css'
import { RowTime } from './RowTime'

const PAGE_LENGTH = 15
const MOST_VISITS = 15

class RecentVisitState {
  readonly visitors = new PagedList<RecentVisitItem>({
    keyOf: ({ id }) => id,
    load: byPageNumber(PAGE_LENGTH, async (page) => (await Net.recentVisit({ page })).list),
  })

  start(): void {
    void this.visitors.refresh()
  }
}

const Answer = ({ visit }: RecentVisitItem) => {
  if (visit === 1) return <span className={styles.returned}>已回看</span>
  return visit === 0 ? <span className={styles.faint}>未回看</span> : null
}

function Visitor(visitor: RecentVisitItem) {
  const { id, avatar, avatar_frame, look_time, num } = visitor
  return (
    <PersonRow
      user={visitor}
      avatar={<CommonUserAvatar avatar={avatar} avatarFrame={avatar_frame} size={48} />}
      end={
        <>
          <Answer {...visitor} />
          <RowTime text={look_time} />
          <span className={styles.visits}>
            最近来访<b>{num > MOST_VISITS ? `${MOST_VISITS}+` : num}</b>次
          </span>
        </>
      }
      onTap={() => void Navigator.push('PERSONAL_PAGE', id)}
    >
      <PersonTags user={visitor} />
    </PersonRow>
  )
}

/** Who has looked at the user's page. */
export default observer(function RecentVisit({ close }: PageProps) {
  const { visitors } = useScreen(() => new RecentVisitState())
  return (
    <>
      <AppBar title="谁看过我" onBack={() => close()} />
      <PageBody>
        <PagedRows list={visitors} render={(visitor) => <Visitor {...visitor} />} />
      </PageBody>
    </>
  )
})
