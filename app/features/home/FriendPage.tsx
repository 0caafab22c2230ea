import { observer } from 'mobx-react-lite'
import { NullDataView } from '@/ui/NullDataView'
import { useScreen } from '@/ui/useScreen'
import { FriendPageState } from './friendPageState'
import { FriendPageTop } from './FriendPageTop'
import { TabbedLists } from './TabbedLists'
import { UserListView } from './UserListView'

/** The home tab. */
export default observer(function FriendPage() {
  const state = useScreen(() => new FriendPageState())
  return (
    <TabbedLists
      top={<FriendPageTop />}
      tabs={state.tabs.map(({ title, list }) => ({
        title,
        range: list?.chosenRange() ?? 0,
        content: list ? <UserListView list={list} /> : <NullDataView />,
      }))}
      index={state.currentTabIndex}
      onIndex={state.show}
      onTap={state.tapTitle}
      onFilter={() => void state.filter()}
      onRefresh={state.refresh}
    />
  )
})
