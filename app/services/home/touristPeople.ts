import { makeAutoObservable } from 'mobx'
import { Net } from '../net'
import { UserList } from './userList'

/** The people that are shown to visitors, who are not signed in. The first are requested while the app starts. */
class TouristPeopleStore {
  recommendAgeIndex = 0
  readonly list = new UserList(
    (page, birth) => Net.touristRecommendList({ page, birth, type: 0 }),
    () => this.recommendAgeIndex,
  )

  constructor() {
    makeAutoObservable(this, { list: false })
  }
}

export const TouristPeople = new TouristPeopleStore()
