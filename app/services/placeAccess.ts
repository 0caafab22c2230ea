import { makeAutoObservable } from 'mobx'
import { LocationManager } from './locationManager'
import { PermissionManager } from './permissionManager'
import { tellFailure } from './tellFailure'

/** Whether a list may know where the user is. */
export class PlaceAccess {
  /** Null until the device has told. */
  isAllowed: boolean | null = null

  /** `onOpen` runs whenever somebody looks at the list and it may know. */
  constructor(private readonly onOpen: () => void) {
    makeAutoObservable<this, 'onOpen'>(this, { onOpen: false }, { autoBind: true })
  }

  /** The user has to allow it first. */
  get isClosed(): boolean {
    return this.isAllowed === false && !LocationManager.place
  }

  /** The list comes into view, or the permission changes while it shows. */
  async look(): Promise<void> {
    this.isAllowed = await PermissionManager.check('location')
    if (!this.isClosed) this.onOpen()
  }

  /** Asks the user to allow it. */
  async open(): Promise<void> {
    await LocationManager.startLocation().catch(tellFailure)
    await this.look()
  }
}
