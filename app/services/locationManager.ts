import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { Declined, StaleReply } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { type Place, readPlace } from '@/platform/location'
import { UserModel } from './mine/userModel'
import { Net } from './net'
import { PermissionManager } from './permissionManager'

const FOUND = 1
const previewDesc = '我们将申请您的位置权限以让您可以进行定位'

/** The user's location and city. Once found, they are kept until the logout. */
class LocationService {
  place: Place | null = null
  city: string | null = null
  #search: Promise<boolean> | null = null

  constructor() {
    makeAutoObservable(this, { place: observableRef }, { autoBind: true })
  }

  /** As decimal text; empty while it is unknown. */
  get getCurLatitude(): string {
    return this.place ? String(this.place.latitude) : ''
  }
  get getCurLongitude(): string {
    return this.place ? String(this.place.longitude) : ''
  }

  /**
   * Finds the user's location and city. If both are known, they are kept unless `isAnew` is set. False if the server
   * finds no city there. Fails without the permission or a location. In these cases the user knows why.
   */
  startLocation({ isAnew = false } = {}): Promise<boolean> {
    return (this.#search ??= this.#find(isAnew).finally(() => (this.#search = null)))
  }

  clear(): void {
    this.place = this.city = this.#search = null
  }

  async #find(isAnew: boolean): Promise<boolean> {
    await PermissionManager.request('location', { previewDesc })
    if (this.place && this.city && !isAnew) return true
    const owner = Global.profile.id
    const place = await readPlace().catch(() => null)
    if (Global.profile.id !== owner) throw new StaleReply()
    if (!place) {
      Toast.show('应用定位权限已开启，手机位置信息服务未开启。', 'center')
      throw new Declined()
    }
    this.place = place
    const reply = await Net.setCity({ longitude: this.getCurLongitude, latitude: this.getCurLatitude })
    if (reply.status !== FOUND) {
      Toast.show('暂无法定位,请稍后再试')
      return false
    }
    this.city = reply.city
    UserModel.change({ city: reply.city })
    return true
  }
}

export const LocationManager = new LocationService()

atLogout(LocationManager.clear)
