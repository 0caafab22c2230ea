import { makeAutoObservable } from 'mobx'
import { UserAccostRecordModel } from '../chat/peerModels'
import { LocationManager } from '../locationManager'
import { Net } from '../net'
import { PermissionManager } from '../permissionManager'
import { tellFailure } from '../tellFailure'
import { UserList } from './userList'

/** The people around the user, as soon as the app may know where that is. */
export class NearPeople {
  /** Null until the device has told. */
  isAllowed: boolean | null = null
  readonly list: UserList

  constructor(chosenRange: () => number) {
    this.list = new UserList((page, birth) => this.#fetch(page, birth), chosenRange)
    makeAutoObservable(this, { list: false }, { autoBind: true })
  }

  /** The user has to allow it first. */
  get isClosed(): boolean {
    return this.isAllowed === false && !LocationManager.place
  }

  /** The list comes into view, or its range or the permission changes while it shows. */
  async appear(): Promise<void> {
    this.isAllowed = await PermissionManager.check('location')
    if (!this.isClosed) this.list.appear()
  }

  /** Asks the user to allow it. */
  async open(): Promise<void> {
    await LocationManager.startLocation().catch(tellFailure)
    await this.appear()
  }

  async #fetch(page: number, birth: number) {
    if (page === 1) await LocationManager.startLocation()
    const { getCurLongitude: longitude, getCurLatitude: latitude } = LocationManager
    const reply = await Net.nearList({ page, birth, longitude, latitude })
    UserAccostRecordModel.parseInfo(reply.list.map(({ id, chat_up }) => [id, chat_up]))
    return reply
  }
}
