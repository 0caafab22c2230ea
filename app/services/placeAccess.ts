import { makeAutoObservable } from 'mobx'
import { LocationManager } from './locationManager'
import { PermissionManager } from './permissionManager'
import { tellFailure } from './tellFailure'

/** Whether the app may use the user's location, for a list that needs it. */
export class PlaceAccess {
  /** Null until the device has been asked. */
  isAllowed: boolean | null = null

  /** `onOpen` loads the list. `look` runs it, unless the list is hidden (`isClosed`). */
  constructor(private readonly onOpen: () => void) {
    makeAutoObservable<this, 'onOpen'>(this, { onOpen: false }, { autoBind: true })
  }

  /** Whether the list is hidden until the user gives the permission. */
  get isClosed(): boolean {
    return this.isAllowed === false && !LocationManager.place
  }

  /** Loads the list, unless `isClosed`. Runs when the list comes into view, and when the permission changes. */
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
