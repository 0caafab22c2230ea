import type { RecentVisitItem } from '@contract/records/discovery'
import { observer } from 'mobx-react-lite'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AgeBirthdayComp } from '@/ui/AgeBirthdayComp'
import { AppBar } from '@/ui/AppBar'
import { CharmWealthTag } from '@/ui/CharmWealthTag'
import { Nickname } from '@/ui/Nickname'
import { PagedRows } from '@/ui/PagedListView'
import { CommonUserAvatar } from '@/ui/UserAvatar'
import { useScreen } from '@/ui/useScreen'
import styles from './RecentVisit.module.css'
import { RowTime } from './RowTime'

const PAGE_LENGTH = 15
const MOST_VISITS = 15
const FEMALE = 3
const SMALL = 2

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
  const { id, avatar, avatar_frame, nickname, birthday, sex, charm_level, look_time, num } = visitor
  return (
    <article className={styles.row} onClick={() => void Navigator.push('PERSONAL_PAGE', id)}>
      <CommonUserAvatar avatar={avatar} avatarFrame={avatar_frame} size={48} />
      <div className={styles.who}>
        <Nickname
          style={1}
          name={nickname}
          realPerson={visitor.real_person_auth}
          realName={visitor.real_name_auth}
          memberFlg={visitor.member_flg}
        />
        <div className={styles.tags}>
          <AgeBirthdayComp birthday={birthday} sex={sex} chipSize={SMALL} />
          {sex === FEMALE && <CharmWealthTag charm={charm_level} />}
        </div>
      </div>
      <div className={styles.visits}>
        <Answer {...visitor} />
        <RowTime text={look_time} />
        <span>
          最近来访<b>{num > MOST_VISITS ? `${MOST_VISITS}+` : num}</b>次
        </span>
      </div>
    </article>
  )
}

/** Who has looked at the user's page. */
export default observer(function RecentVisit({ close }: PageProps) {
  const { visitors } = useScreen(() => new RecentVisitState())
  return (
    <>
      <AppBar title="谁看过我" onBack={() => close()} />
      <main className={styles.list}>
        <PagedRows list={visitors} render={(visitor) => <Visitor {...visitor} />} />
      </main>
    </>
  )
})
