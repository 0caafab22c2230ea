import type { BannerItem } from '@contract/records/config'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { atLogout } from '@/core/account'
import { Net } from './net'

const VIDEO = 5

/** The banners of the match entrances. Each list is fetched once. */
class GrabChatCommonDataStore {
  videoBanner: BannerItem[] = []
  touristVideoBanner: BannerItem[] = []

  constructor() {
    makeAutoObservable(
      this,
      { videoBanner: observableRef, touristVideoBanner: observableRef },
      { autoBind: true },
    )
  }

  async getVideoBanner(): Promise<void> {
    if (this.videoBanner.length > 0) return
    const { list } = await Net.banner({ type: VIDEO })
    runInAction(() => (this.videoBanner = list))
  }

  async getTouristVideoBanner(): Promise<void> {
    if (this.touristVideoBanner.length > 0) return
    const { list } = await Net.touristBanner({ type: VIDEO })
    runInAction(() => (this.touristVideoBanner = list))
  }

  clear(): void {
    this.videoBanner = []
  }
}

export const GrabChatCommonData = new GrabChatCommonDataStore()

atLogout(GrabChatCommonData.clear)
