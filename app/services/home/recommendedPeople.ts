import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { UserAccostRecordModel } from '../chat/peerModels'
import { Net } from '../net'
import { UserList } from './userList'

/** A list of people: `type` is 0 for recommended people, 1 for new users, and 3 for users who are online. */
export const recommendedList = (type: number, chosenRange: () => number): UserList =>
  new UserList(async (page, birth) => {
    const reply = await Net.recommendList({ page, birth, type })
    UserAccostRecordModel.parseInfo(reply.list.map(({ id, chat_up }) => [id, chat_up]))
    return reply
  }, chosenRange)

/** The first list of the home tab. It is requested while the app starts. */
class RecommendedPeopleStore {
  ageIndex = 0
  list = this.#make()

  constructor() {
    makeAutoObservable(this, { list: observableRef }, { autoBind: true })
  }

  clear(): void {
    this.ageIndex = 0
    this.list = this.#make()
  }

  #make(): UserList {
    return recommendedList(0, () => this.ageIndex)
  }
}

export const RecommendedPeople = new RecommendedPeopleStore()

atLogout(RecommendedPeople.clear)
