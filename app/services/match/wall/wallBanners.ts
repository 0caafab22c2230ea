import type { BannerItem } from '@contract/records/config'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Net } from '../../net'

const WALL = 4

/** The banners of the tab of quick matches. */
class WallBannersStore {
  list: BannerItem[] = []

  constructor() {
    makeAutoObservable(this, { list: observableRef }, { autoBind: true })
    atLogout(() => (this.list = []))
  }

  async load(): Promise<void> {
    this.list = (await Net.banner({ type: WALL })).list
  }
}

export const WallBanners = new WallBannersStore()
