import { makeAutoObservable, reaction } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { permissions } from '@/platform/permissions'
import { DynamicSubject } from '@/services/feed/dynamicSubject'
import { Feed, postList } from '@/services/feed/posts'
import { LocationManager } from '@/services/locationManager'
import { appState } from '@/services/main/appState'
import { Net } from '@/services/net'
import { PlaceAccess } from '@/services/placeAccess'
import { relationChanges } from '@/services/relations/relations'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'

const FOLLOWED = 1
const RECOMMENDED = 3

const everywhere = { topic_id: 0, to_user_id: 0 }

function fetchRecommended({ page }: { page: number }) {
  // If the topics above the posts could not be loaded, they are requested again together with the posts.
  if (page === 1 && DynamicSubject.hot.hasFailed) DynamicSubject.hot.look()
  return Net.dynamicList({ page, type: RECOMMENDED, last_id: 0, ...everywhere })
}

async function fetchNear({ page }: { page: number }) {
  if (page === 1) await LocationManager.startLocation()
  const { getCurLongitude: longitude, getCurLatitude: latitude } = LocationManager
  return Net.dynamicNearList({ page, longitude, latitude })
}

/** The square: posts of people whom the user follows, recommended posts, and posts from nearby. */
export class SocialPageState {
  index = 1
  readonly followed = new Feed(
    postList('last_id', (start) => Net.dynamicList({ ...start, type: FOLLOWED, ...everywhere })),
  )
  readonly recommended = new Feed(postList('page', fetchRecommended))
  readonly near = new Feed(postList('page', fetchNear))
  readonly access = new PlaceAccess(this.near.start)
  #ends: (() => void)[] = []

  constructor() {
    makeAutoObservable(
      this,
      { followed: false, recommended: false, near: false, access: false },
      { autoBind: true },
    )
  }

  get titles(): string[] {
    return SystemConfig.open_near === 0 ? ['关注', '推荐'] : ['关注', '推荐', '精选']
  }

  start(): void {
    void untilLoaded(PersonalTaskData.get)
    this.#ends = [
      reaction(() => [this.index, appState.isVisible], this.#appear, { fireImmediately: true }),
      permissions.onChange('location', this.#appear),
      relationChanges.on('followed', () => {
        if (this.followed.posts.isLoaded) void this.followed.posts.renew()
      }),
    ]
  }

  dispose(): void {
    for (const end of this.#ends) end()
    for (const feed of [this.followed, this.recommended, this.near]) feed.dispose()
  }

  show(index: number): void {
    this.index = index
  }

  readonly #appear = (): void =>
    [this.followed.start, this.recommended.start, () => void this.access.look()][this.index]!()
}
