import { makeAutoObservable, reaction } from 'mobx'
import { ReportEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { layers } from '@/navigation/layers'
import { permissions } from '@/platform/permissions'
import { appState } from '@/services/main/appState'
import { ReportManager } from '@/services/main/reportManager'
import { NearPeople } from '@/services/home/nearPeople'
import { RecommendedPeople, recommendedList } from '@/services/home/recommendedPeople'
import type { UserList } from '@/services/home/userList'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { relationChanges } from '@/services/relations/relations'
import { askAgeRange } from './askAgeRange'

interface Tab {
  title: string
  report?: ReportEnum
  list: UserList
}

/** The home tab: lists of people, and the age ranges that narrow them. */
export class FriendPageState {
  currentTabIndex = 0
  /** The age range that all lists except the first share, as an index in `screenAge`. */
  otherAgeIndex = 0
  readonly near = new NearPeople(() => this.otherAgeIndex)
  readonly #tabs: Tab[] = [
    { title: '推荐', report: ReportEnum.RECOMMEND, list: RecommendedPeople.list },
    { title: '新人', report: ReportEnum.NEWUSER, list: recommendedList(1, () => this.otherAgeIndex) },
    { title: '在线', report: ReportEnum.NEARBY, list: recommendedList(3, () => this.otherAgeIndex) },
    { title: '精选', list: this.near.list },
  ]
  #ends: (() => void)[] = []

  constructor() {
    makeAutoObservable(this, { near: false }, { autoBind: true })
  }

  get tabs(): Tab[] {
    return SystemConfig.open_near === 0 ? this.#tabs.slice(0, 3) : this.#tabs
  }

  get ageIndex(): number {
    return this.currentTabIndex === 0 ? RecommendedPeople.ageIndex : this.otherAgeIndex
  }

  start(): void {
    this.#ends = [
      reaction(
        () => [this.currentTabIndex, this.ageIndex, appState.isVisible],
        () => this.#appear(),
        { fireImmediately: true },
      ),
      permissions.onChange('location', () => this.#appear()),
      relationChanges.on('blocked', ({ userId, isBlack }) => {
        if (isBlack) for (const { list } of this.#tabs) list.people.remove(userId)
      }),
      reaction(() => [this.currentTabIndex, layers.topPage], VoicePlayer.fprStop),
    ]
  }

  dispose(): void {
    for (const end of this.#ends) end()
  }

  show(index: number): void {
    this.currentTabIndex = index
  }

  tapTitle(index: number): void {
    VoicePlayer.fprStop()
    const { report } = this.tabs[index]
    if (report) ReportManager.report(report)
  }

  async filter(): Promise<void> {
    const range = await askAgeRange(this.ageIndex)
    if (this.currentTabIndex === 0) RecommendedPeople.ageIndex = range
    else this.otherAgeIndex = range
  }

  async refresh(): Promise<void> {
    await this.tabs[this.currentTabIndex].list.people.refresh()
  }

  #appear(): void {
    const { list } = this.tabs[this.currentTabIndex] ?? this.tabs[0]
    if (list === this.near.list) void this.near.access.look()
    else list.appear()
  }
}
