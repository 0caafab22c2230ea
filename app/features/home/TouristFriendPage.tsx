import { makeAutoObservable, reaction, when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { layers } from '@/navigation/layers'
import { preload } from '@/navigation/preload'
import { Net } from '@/services/net'
import { voicePlayer } from '@/services/voicePlayer'
import { useScreen } from '@/ui/useScreen'
import { askAgeRange } from './askAgeRange'
import { FriendPageTop } from './FriendPageTop'
import { TabbedLists } from './TabbedLists'
import { UserList } from './userList'
import { UserListView } from './UserListView'

/** The home of a visitor: one list of people. */
class TouristFriendState {
  recommendAgeIndex = 0
  readonly list = new UserList(
    (page, birth) => Net.touristRecommendList({ page, birth, type: 0 }),
    () => this.recommendAgeIndex,
  )
  #ends: (() => void)[] = []

  constructor() {
    makeAutoObservable(this, { list: false }, { autoBind: true })
  }

  start(): void {
    this.#ends = [
      reaction(this.list.chosenRange, () => this.list.appear(), { fireImmediately: true }),
      reaction(() => layers.topPage, voicePlayer.fprStop),
      when(
        () => this.list.people.isLoaded,
        () => preload('LOGIN', 'IMAGE_VIEWER'),
      ),
    ]
  }

  dispose(): void {
    for (const end of this.#ends) end()
  }

  async filter(): Promise<void> {
    this.recommendAgeIndex = await askAgeRange(this.recommendAgeIndex)
  }
}

const nothing = () => {}

export default observer(function TouristFriendPage() {
  const { list, recommendAgeIndex, filter } = useScreen(() => new TouristFriendState())
  return (
    <TabbedLists
      top={<FriendPageTop isTourist />}
      tabs={[{ title: '推荐', range: recommendAgeIndex, content: <UserListView list={list} /> }]}
      index={0}
      onIndex={nothing}
      onTap={voicePlayer.fprStop}
      onFilter={() => void filter()}
      onRefresh={list.people.refresh}
    />
  )
})
