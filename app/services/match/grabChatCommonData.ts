import type { BannerItem } from '@contract/records/config'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Net } from '../net'

const VIDEO = 5
const VOICE = 6

/** The banners of the random matches. Each list is fetched once. */
class GrabChatCommonDataStore {
  videoBanner: BannerItem[] = []
  voiceBanner: BannerItem[] = []
  touristVideoBanner: BannerItem[] = []
  /** How many people are chatting there, as the last banners told. */
  chattingCount = 0

  constructor() {
    makeAutoObservable(
      this,
      { videoBanner: observableRef, voiceBanner: observableRef, touristVideoBanner: observableRef },
      { autoBind: true },
    )
  }

  async getVideoBanner(): Promise<void> {
    if (this.videoBanner.length === 0) this.videoBanner = await this.#fetch(VIDEO)
  }

  async getVoiceBanner(): Promise<void> {
    if (this.voiceBanner.length === 0) this.voiceBanner = await this.#fetch(VOICE)
  }

  async getTouristVideoBanner(): Promise<void> {
    if (this.touristVideoBanner.length > 0) return
    this.touristVideoBanner = (await Net.touristBanner({ type: VIDEO })).list
  }

  clear(): void {
    this.videoBanner = []
    this.voiceBanner = []
  }

  async #fetch(type: number): Promise<BannerItem[]> {
    const { list, extra } = await Net.banner({ type })
    this.chattingCount = Number(extra)
    return list
  }
}

export const GrabChatCommonData = new GrabChatCommonDataStore()

atLogout(GrabChatCommonData.clear)
