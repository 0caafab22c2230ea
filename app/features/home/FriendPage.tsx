import type { RecommendItem } from '@contract/records/discovery'
import { observer } from 'mobx-react-lite'
import type { AccostWayEnum } from '@/core/enums'
import { AccostButton } from '@/ui/AccostButton'
import { NullDataView } from '@/ui/NullDataView'
import { useScreen } from '@/ui/useScreen'
import { FriendPageState } from './friendPageState'
import { FriendPageTop } from './FriendPageTop'
import { TabbedLists } from './TabbedLists'
import { UserListView } from './UserListView'
import { WelfareActions } from './WelfareActions'

const greeting =
  (way: AccostWayEnum) =>
  ({ id, avatar, nickname, sex }: RecommendItem) => (
    <AccostButton user={{ userId: id, avatar, nickname, sex }} way={way} />
  )

/** The greetings of the first list, and of the others, are reported differently. */
const greetings = [greeting('RECOMMEND'), greeting('NEWUSER')]

/** The home tab. */
export default observer(function FriendPage() {
  const state = useScreen(() => new FriendPageState())
  return (
    <TabbedLists
      top={<FriendPageTop />}
      tabs={state.tabs.map(({ title, list }, index) => ({
        title,
        range: list?.chosenRange() ?? 0,
        content: list ? (
          <UserListView list={list} action={greetings[Math.min(index, 1)]} />
        ) : (
          <NullDataView />
        ),
      }))}
      index={state.currentTabIndex}
      onIndex={state.show}
      onTap={state.tapTitle}
      actions={<WelfareActions />}
      onFilter={() => void state.filter()}
      onRefresh={state.refresh}
    />
  )
})
