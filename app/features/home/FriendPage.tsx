import type { AccostWayEnum } from '@/core/enums'
import type { ListedUser } from '@/services/home/userList'
import { openMatchPage } from '@/services/match/startMatch'
import { AccostButton } from '@/ui/AccostButton'
import { observer } from '@/ui/observer'
import { useScreen } from '@/ui/useScreen'
import { FriendPageState } from './friendPageState'
import { FriendPageTop } from './FriendPageTop'
import { NoPermissionView } from '@/ui/NoPermissionView'
import { nearLine } from './nearLine'
import { TabbedLists } from './TabbedLists'
import { UserListView } from './UserListView'
import { WelfareActions } from './WelfareActions'

const greeting =
  (way: AccostWayEnum) =>
  ({ id, avatar, nickname, sex }: ListedUser) => (
    <AccostButton user={{ userId: id, avatar, nickname, sex }} way={way} />
  )

/** The greeting button of each list. In the statistics, the online list counts as the list of new users. */
const greetings = [greeting('RECOMMEND'), greeting('NEWUSER'), greeting('NEWUSER'), greeting('NEARBY')]

/** The home tab. */
export default observer(function FriendPage() {
  const state = useScreen(() => new FriendPageState())
  const { near } = state
  return (
    <TabbedLists
      top={<FriendPageTop onMatch={openMatchPage} />}
      tabs={state.tabs.map(({ title, list }, index) => ({
        title,
        range: list.chosenRange(),
        content:
          list === near.list && near.access.isClosed ? (
            <NoPermissionView onOpen={near.access.open} />
          ) : (
            <UserListView
              list={list}
              line={list === near.list ? nearLine : undefined}
              action={greetings[index]}
            />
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
