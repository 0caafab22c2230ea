import { makeAutoObservable } from 'mobx'
import { LocationManager } from './locationManager'
import { PermissionManager } from './permissionManager'
import { tellFailure } from './tellFailure'

/** The permission for a list that needs the user's place. */
export class PlaceAccess {
  /** Null until the device has been asked. */
  isAllowed: boolean | null = null

  /** `onOpen` loads the list. It runs each time the list comes into view, unless `isClosed`. */
  constructor(private readonly onOpen: () => void) {
    makeAutoObservable<this, 'onOpen'>(this, { onOpen: false }, { autoBind: true })
  }

  /** Whether the list stays closed until the user allows the use of the place. */
  get isClosed(): boolean {
    return this.isAllowed === false && !LocationManager.place
  }

  /** The list comes into view, or the permission changes while it shows. */
  async look(): Promise<void> {
    this.isAllowed = await PermissionManager.check('location')
    if (!this.isClosed) this.onOpen()
  }

  /** Asks the user for the permission, and loads the list if it is given. */
  async open(): Promise<void> {
    await LocationManager.startLocation().catch(tellFailure)
    await this.look()
  }
}
