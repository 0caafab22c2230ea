import { makeAutoObservable, reaction, when } from 'mobx'
import { layers } from '@/navigation/layers'
import { doors } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import { TouristPeople } from '@/services/home/touristPeople'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { observer } from '@/ui/observer'
import { useScreen } from '@/ui/useScreen'
import { ageFilter, askAgeRange } from './askAgeRange'
import { FriendPageTop } from './FriendPageTop'
import { TabbedLists } from './TabbedLists'
import { UserListView } from './UserListView'

/** The home of a visitor: one list of people. */
class TouristFriendState {
  #ends: (() => void)[] = []

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  start(): void {
    const { list } = TouristPeople
    this.#ends = [
      reaction(list.chosenRange, () => list.appear(), { fireImmediately: true }),
      reaction(() => layers.topPage, VoicePlayer.fprStop),
      when(
        () => list.people.isLoaded,
        () => preload(doors.touristLogin, ageFilter, 'LOGIN', 'IMAGE_VIEWER'),
      ),
    ]
  }

  dispose(): void {
    for (const end of this.#ends) end()
  }

  async filter(): Promise<void> {
    TouristPeople.recommendAgeIndex = await askAgeRange(TouristPeople.recommendAgeIndex)
  }
}

const nothing = () => {}

export default observer(function TouristFriendPage() {
  const { filter } = useScreen(() => new TouristFriendState())
  const { list, recommendAgeIndex } = TouristPeople
  return (
    <TabbedLists
      top={<FriendPageTop />}
      tabs={[{ title: '推荐', range: recommendAgeIndex, content: <UserListView list={list} /> }]}
      index={0}
      onIndex={nothing}
      onTap={VoicePlayer.fprStop}
      onFilter={() => void filter()}
      onRefresh={list.people.refresh}
    />
  )
})
