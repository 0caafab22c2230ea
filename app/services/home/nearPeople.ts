import { UserAccostRecordModel } from '../chat/peerModels'
import { LocationManager } from '../locationManager'
import { Net } from '../net'
import { PlaceAccess } from '../placeAccess'
import { UserList } from './userList'

/** The people near the user. They are shown once the app may use the user's location. */
export class NearPeople {
  readonly list: UserList
  readonly access: PlaceAccess

  constructor(chosenRange: () => number) {
    this.list = new UserList((page, birth) => this.#fetch(page, birth), chosenRange)
    this.access = new PlaceAccess(() => this.list.appear())
  }

  async #fetch(page: number, birth: number) {
    if (page === 1) await LocationManager.startLocation()
    const { getCurLongitude: longitude, getCurLatitude: latitude } = LocationManager
    const reply = await Net.nearList({ page, birth, longitude, latitude })
    UserAccostRecordModel.parseInfo(reply.list.map(({ id, chat_up }) => [id, chat_up]))
    return reply
  }
}
